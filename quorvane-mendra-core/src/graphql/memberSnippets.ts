/*
 * Builds the field selections that GraphQL queries use to request members. Small selections for
 * images, locations and health answers are combined into larger ones for profiles, detailed
 * profiles and list entries. All of them are plain strings assembled once when the module loads,
 * so a part must be defined above the selections that use it.
 */
import { nestedField, joinFields, fieldList } from './selection';

export const imageSnippet = joinFields(
  fieldList('_id type fileName folderName url uploadUrl contentType'),
  nestedField('cropMeta', fieldList('x y zoom')),
  'originalPhotoUrl',
);
export const entityMetadataSnippet = fieldList('_id created');

/** Profile questions that are answered with options. */
const optionLists = [
  'gender',
  'comorbidities',
  'conditionTests',
  'dependentOptions',
  'diets',
  'disclosureStatuses',
  'diseaseTypeOptionsOne',
  'diseaseTypeOptionsTwo',
  'diseaseTypes',
  'employmentStatuses',
  'icebreakerQuestions',
  'interests',
  'medications',
  'patientTypes',
  'relationshipStatuses',
  'symptoms',
  'therapies',
  'topics',
  'treatments',
  'triggers',
];
/**
 * Leaves out the option texts, so records loaded with this selection provide codes but no display
 * texts.
 */
export const profileInfoSnippet = joinFields(
  ...optionLists.map((list) => nestedField(list, fieldList('_id code'))),
);
/**
 * Also requests the texts, and the two answers that members write themselves.
 */
export const profileInfoDetailSnippet = joinFields(
  ...optionLists.flatMap((list) => [
    nestedField(list, fieldList('_id code text')),
    ...(list === 'icebreakerQuestions' ? ['customIcebreakerQuestionText'] : []),
  ]),
  'customTriggerText',
);

export const locationInfoSnippet = fieldList(
  'countryName countryCode location zipCode geoCode state',
);

/**
 * Shared by the short and the detailed profile; a field added here is requested by both.
 */
const profileFields = joinFields(
  'username',
  nestedField('previousUsernames', fieldList('username dateChanged')),
  nestedField('profilePhotos', imageSnippet),
  fieldList('firstName lastName'),
  nestedField('locationInfo', locationInfoSnippet),
  fieldList('yearDiagnosed monthDiagnosed birthDate aboutMe severity'),
);
export const userProfileSnippet = joinFields(profileFields, profileInfoSnippet);

export const pathologySnippet = fieldList('answered er pr her2');
export const womensHealthSnippet = joinFields(
  fieldList('menopausal pregnant'),
  nestedField('pathology', pathologySnippet),
);
export const userProfileDetailSnippet = joinFields(
  profileFields,
  profileInfoDetailSnippet,
  nestedField('womensHealth', womensHealthSnippet),
);
/**
 * Adds the id, online status and match status on the same level as the profile fields, as
 * `convertHydratedUserToResponseObject` expects.
 */
export const hydratedUserProfileSnippet = joinFields(
  userProfileDetailSnippet,
  fieldList('_id online matchRequestStatus'),
);

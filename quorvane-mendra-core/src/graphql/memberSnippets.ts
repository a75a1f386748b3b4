import { field, fields, fieldList } from './selection';

export const imageSnippet = fields(
  fieldList('_id type fileName folderName url uploadUrl contentType'),
  field('cropMeta', fieldList('x y zoom')),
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
export const profileInfoSnippet = fields(
  ...optionLists.map((list) => field(list, fieldList('_id code'))),
);
export const profileInfoDetailSnippet = fields(
  ...optionLists.flatMap((list) => [
    field(list, fieldList('_id code text')),
    ...(list === 'icebreakerQuestions' ? ['customIcebreakerQuestionText'] : []),
  ]),
  'customTriggerText',
);

export const locationInfoSnippet = fieldList(
  'countryName countryCode location zipCode geoCode state',
);

const profileFields = fields(
  'username',
  field('previousUsernames', fieldList('username dateChanged')),
  field('profilePhotos', imageSnippet),
  fieldList('firstName lastName'),
  field('locationInfo', locationInfoSnippet),
  fieldList('yearDiagnosed monthDiagnosed birthDate aboutMe severity'),
);
export const userProfileSnippet = fields(profileFields, profileInfoSnippet);

export const pathologySnippet = fieldList('answered er pr her2');
export const womensHealthSnippet = fields(
  fieldList('menopausal pregnant'),
  field('pathology', pathologySnippet),
);
export const userProfileDetailSnippet = fields(
  profileFields,
  profileInfoDetailSnippet,
  field('womensHealth', womensHealthSnippet),
);
export const hydratedUserProfileSnippet = fields(
  userProfileDetailSnippet,
  fieldList('_id online matchRequestStatus'),
);

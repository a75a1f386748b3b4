import { field, fields, named } from './selection';

export const imageSnippet = fields(
  named('_id type fileName folderName url uploadUrl contentType'),
  field('cropMeta', named('x y zoom')),
  'originalPhotoUrl',
);
export const entityMetadataSnippet = named('_id created');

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
  ...optionLists.map((list) => field(list, named('_id code'))),
);
export const profileInfoDetailSnippet = fields(
  ...optionLists.flatMap((list) => [
    field(list, named('_id code text')),
    ...(list === 'icebreakerQuestions' ? ['customIcebreakerQuestionText'] : []),
  ]),
  'customTriggerText',
);

export const locationInfoSnippet = named('countryName countryCode location zipCode geoCode state');

const profileFields = fields(
  'username',
  field('previousUsernames', named('username dateChanged')),
  field('profilePhotos', imageSnippet),
  named('firstName lastName'),
  field('locationInfo', locationInfoSnippet),
  named('yearDiagnosed monthDiagnosed birthDate aboutMe severity'),
);
export const userProfileSnippet = fields(profileFields, profileInfoSnippet);

export const pathologySnippet = named('answered er pr her2');
export const womensHealthSnippet = fields(
  named('menopausal pregnant'),
  field('pathology', pathologySnippet),
);
export const userProfileDetailSnippet = fields(
  profileFields,
  profileInfoDetailSnippet,
  field('womensHealth', womensHealthSnippet),
);
export const hydratedUserProfileSnippet = fields(
  userProfileDetailSnippet,
  named('_id online matchRequestStatus'),
);

/*
 * Checks how a filled-in form becomes the request sent to the back end, for both account creation
 * and profile edits. A shared blank form is the starting point, and most tests override just the
 * answers they need before converting it. The expectations cover the option code format, the
 * target field for each answer, the defaults for settings, and the account fields that must stay
 * out of edits. Most use `toMatchObject`, which ignores extra keys, so absent fields are asserted
 * separately.
 */
import type { SaveUserRequest } from '../model';
import { createUserRequestFromSaveUserRequest, editUserRequest } from './userRequests';

/**
 * Unanswered single choices are empty strings and unanswered multiple choices are empty lists. The
 * blank entry in `medicationCodeList` is there on purpose, to show what happens to an empty code
 * inside a list.
 */
const form: SaveUserRequest = {
  displayName: 'Ana',
  genderCode: '',
  aboutMe: '',
  diseaseTypeCode: 'vdr-ii',
  treatmentCode: '',
  pregnancy: false,
  medicationCodeList: ['a', ''],
  symptomCodeList: [],
  personalityTypeCodeList: [],
  topicsCodeList: [],
  triggerCodeList: [],
  subDiseaseType1CodeList: [],
  subDiseaseType2CodeList: [],
  dietCodeList: [],
  comorbidityCodeList: [],
  conditionTestCodeList: [],
};

/**
 * The overrides are spread last, so they win over the blank form. The default app is the one whose
 * requests carry `womensHealth`.
 */
const create = (changes: Partial<SaveUserRequest>, appName = 'vdr') =>
  createUserRequestFromSaveUserRequest({ ...form, ...changes }, 'quorvane', 'x', 't', { appName });

// An empty single choice turns the whole list into null, as with `treatments`, while an empty
// multiple choice stays an empty list, as with `symptoms`. An empty code within a list becomes
// null at its own position, so `['a', '']` still yields two entries.
it('sends answers as option codes', () => {
  expect(create({ birthDate: '1980-07-04' })).toMatchObject({
    username: 'Ana',
    gender: null,
    aboutMe: null,
    birthDate: '1980-07-04T00:00:00.000Z',
    diseaseTypes: [{ code: 'vdr-ii', _id: null }],
    treatments: null,
    medications: [{ code: 'a', _id: null }, null],
    symptoms: [],
    womensHealth: { pregnant: false },
  });
  // For another app the key must be missing altogether, not present with an undefined or null
  // value.
  expect(create({}, 'lum')).not.toHaveProperty('womensHealth');
});

// The texts and numbers in the form all differ, so two swapped fields in the mapping make this
// test fail.
it('sends each answer in its own field', () => {
  const optionList = (code: string) => [{ code, _id: null }];
  const health = { menopausal: 'pre', pregnant: true };
  const pathology = { answered: true, er: 'positive', her2: 'negative', pr: 'unknown' };
  const answers: SaveUserRequest = {
    genderCode: 'gender',
    ageOptionCode: 'age',
    diseaseTypeCode: 'disease',
    questionCode: 'question',
    relationshipStatusCode: 'relationship',
    whoKnowsCode: 'whoKnows',
    workStatusCode: 'work',
    additionalTherapyCode: 'therapy',
    treatmentCode: 'treatment',
    medicationCodeList: ['medication'],
    symptomCodeList: ['symptom'],
    personalityTypeCodeList: ['personality'],
    topicsCodeList: ['topic'],
    triggerCodeList: ['trigger'],
    subDiseaseType1CodeList: ['kind1'],
    subDiseaseType2CodeList: ['kind2'],
    dietCodeList: ['diet'],
    comorbidityCodeList: ['comorbidity'],
    conditionTestCodeList: ['test'],
    pathology2MenopauseStatus: health.menopausal,
    pregnancy: health.pregnant,
    pathology1Answered: pathology.answered,
    pathology1Er: pathology.er,
    pathology1Her2: pathology.her2,
    pathology1Pr: pathology.pr,
    displayName: 'name',
    firstName: 'first',
    lastName: 'last',
    aboutMe: 'about',
    customTriggerText: 'own trigger',
    questionText: 'own question',
    yearDiagnosed: 2019,
    monthDiagnosed: 4,
    countryCode: 'country',
    zipCode: 'zip',
    severity: 3,
  };
  // The form has no birth date, hence the null. The zip code is expected twice, because an edit
  // sends it at the top level as well as inside `locationInfo`.
  expect(editUserRequest(answers, 'vdr')).toMatchObject({
    gender: { code: 'gender', _id: null },
    dependentOptions: optionList('age'),
    diseaseTypes: optionList('disease'),
    icebreakerQuestions: optionList('question'),
    relationshipStatuses: optionList('relationship'),
    disclosureStatuses: optionList('whoKnows'),
    employmentStatuses: optionList('work'),
    therapies: optionList('therapy'),
    treatments: optionList('treatment'),
    medications: optionList('medication'),
    symptoms: optionList('symptom'),
    interests: optionList('personality'),
    topics: optionList('topic'),
    triggers: optionList('trigger'),
    diseaseTypeOptionsOne: optionList('kind1'),
    diseaseTypeOptionsTwo: optionList('kind2'),
    diets: optionList('diet'),
    comorbidities: optionList('comorbidity'),
    conditionTests: optionList('test'),
    womensHealth: { ...health, pathology },
    birthDate: null,
    username: 'name',
    firstName: 'first',
    lastName: 'last',
    aboutMe: 'about',
    customTriggerText: 'own trigger',
    customIcebreakerQuestionText: 'own question',
    yearDiagnosed: 2019,
    monthDiagnosed: 4,
    locationInfo: { countryCode: 'country', zipCode: 'zip' },
    zipCode: 'zip',
    severity: 3,
  });
});

// Covers both a missing date and a text that doesn't parse as one.
it.each([undefined, 'soon'])('sends null as birth date for %s', (birthDate) => {
  expect(create({ birthDate }).birthDate).toBeNull();
});

it('enables every setting by default except the location', () => {
  // Null counts as unanswered and takes the default, whereas an explicit false is kept. The one
  // push answer sets both push settings.
  expect(create({ openToCommunity: null, enablePushNotification: false })).toMatchObject({
    enableDailyMatch: true,
    subscribedToNewsletter: true,
    emailEnabledForGroupsMarketing: true,
    openToCommunity: true,
    pushEnabledForGroupsMarketing: false,
    pushEnabledForNewsAndTips: false,
    showLocation: false,
  });
});

it('leaves account fields out of profile edits', () => {
  jest.spyOn(console, 'log').mockImplementation();
  const request = editUserRequest({ ...form, emailAddress: 'a@b.c', zipCode: '78701' }, 'vdr');
  expect(request).toMatchObject({ zipCode: '78701', locationInfo: { zipCode: '78701' } });
  expect(request).not.toHaveProperty('emailAddress');
  // Settings are added only on account creation. If an edit carried their defaults, saving a
  // profile would switch settings back on.
  expect(request).not.toHaveProperty('enableDailyMatch');
});

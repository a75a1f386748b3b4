import type { SaveUserRequest } from '../model';
import { createUserRequestFromSaveUserRequest, editUserRequest } from './userRequests';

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

const create = (changes: Partial<SaveUserRequest>, appName = 'vdr') =>
  createUserRequestFromSaveUserRequest({ ...form, ...changes }, 'quorvane', 'x', 't', { appName });

it('sends the answers as references to options', () => {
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
  expect(create({}, 'lum')).not.toHaveProperty('womensHealth');
});

it('sends each answer as its own', () => {
  const chosen = (code: string) => [{ code, _id: null }];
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
  expect(editUserRequest(answers, 'vdr')).toMatchObject({
    gender: { code: 'gender', _id: null },
    dependentOptions: chosen('age'),
    diseaseTypes: chosen('disease'),
    icebreakerQuestions: chosen('question'),
    relationshipStatuses: chosen('relationship'),
    disclosureStatuses: chosen('whoKnows'),
    employmentStatuses: chosen('work'),
    therapies: chosen('therapy'),
    treatments: chosen('treatment'),
    medications: chosen('medication'),
    symptoms: chosen('symptom'),
    interests: chosen('personality'),
    topics: chosen('topic'),
    triggers: chosen('trigger'),
    diseaseTypeOptionsOne: chosen('kind1'),
    diseaseTypeOptionsTwo: chosen('kind2'),
    diets: chosen('diet'),
    comorbidities: chosen('comorbidity'),
    conditionTests: chosen('test'),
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

it.each([undefined, 'soon'])('sends no birth date for %s', (birthDate) => {
  expect(create({ birthDate }).birthDate).toBeNull();
});

it('switches on what the member did not switch off, but never the location', () => {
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

it('leaves the account out of a change of the profile', () => {
  jest.spyOn(console, 'log').mockImplementation();
  const request = editUserRequest({ ...form, emailAddress: 'a@b.c', zipCode: '78701' }, 'vdr');
  expect(request).toMatchObject({ zipCode: '78701', locationInfo: { zipCode: '78701' } });
  expect(request).not.toHaveProperty('emailAddress');
  expect(request).not.toHaveProperty('enableDailyMatch');
});

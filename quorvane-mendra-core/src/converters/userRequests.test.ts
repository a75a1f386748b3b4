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

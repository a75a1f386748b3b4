import { initialAnswers, type ProfileAnswers } from '@/lib/profileAnswers';
import { push } from '@/platform/push';
import { setAppStore } from '@/services/session/appStore';
import { startTestApp, type TestApp } from '@/store/testApp';
import type { OptionListName } from '../../../sandbox/seed/types';
import { optionLists } from '../../../sandbox/world/content';
import { saveAnswers } from './saveAnswers';

let app: TestApp;
beforeAll(async () => {
  for (const level of ['debug', 'warn'] as const) jest.spyOn(console, level).mockImplementation();
  jest.spyOn(push, 'getToken').mockResolvedValue(null);
  app = await startTestApp();
  setAppStore(app.store);
  await app.signIn();
  await app.actions.fetchBaseData();
});
afterAll(() => app.stop());

/** One that no other list has, and that isn't the first. */
const second = (list: OptionListName) => {
  const { code = '', text = '' } = optionLists[list][1] ?? {};
  return { code, text };
};
const map = (list: OptionListName) => ({ [second(list).code]: second(list).text });

test('every answer reaches its own place at the back end, and comes back from there', async () => {
  const text = (list: OptionListName) => second(list).text;
  // The back end doesn't tell the names that a sister app has for the disease.
  const answers: Omit<ProfileAnswers, 'msType' | 'msTypeCode'> = {
    aboutMe: 'I sail.',
    altTherapy: true,
    altTherapyCode: second('therapies').code,
    altTherapyText: text('therapies'),
    birthDate: '1971-02-03',
    birthYear: '1971',
    childrenAge: text('dependentOptions'),
    childrenAgeCode: second('dependentOptions').code,
    comorbidities: map('comorbidities'),
    conditionTestings: map('conditionTests'),
    countryCode: 'US',
    countryName: 'United States',
    customTrigger: 'Loud fans & cold rooms',
    diets: map('diets'),
    diseaseType: text('diseaseTypes'),
    diseaseTypeCode: second('diseaseTypes').code,
    gender: text('genders'),
    genderCode: second('genders').code,
    genderText: text('genders'),
    hasChildren: true,
    location: 'Seattle, WA',
    medications: [text('medications')],
    monthDiagnosed: '09',
    pathology1Answered: true,
    pathology1Er: 'positive',
    pathology1Pr: 'negative',
    pathology1Her2: 'positive',
    pathology2MenopauseStatus: 'Post-menopausal',
    pathology2MenopauseStatusCode: 'post',
    personalityType: map('interests'),
    pregnantNow: false,
    question: text('icebreakerQuestions'),
    questionCode: second('icebreakerQuestions').code,
    questionCodeInactive: false,
    relationshipStatus: text('relationshipStatuses'),
    relationshipStatusCode: second('relationshipStatuses').code,
    selectedMedications: map('medications'),
    selectedSymptoms: map('symptoms'),
    severity: 3,
    subDiseaseType1: map('diseaseTypeOptionsOne'),
    subDiseaseType2: map('diseaseTypeOptionsTwo'),
    symptoms: [text('symptoms')],
    topics: map('topics'),
    treatment: text('treatments'),
    treatmentCode: second('treatments').code,
    triggers: map('triggers'),
    whoKnows: text('disclosureStatuses'),
    whoKnowsCode: second('disclosureStatuses').code,
    workStatus: text('employmentStatuses'),
    workStatusCode: second('employmentStatuses').code,
    yearDiagnosed: '2019',
    zipCode: '98101',
  };
  await saveAnswers(answers);
  await app.actions.setUserProfile(initialAnswers); // what is there afterwards has been read
  await app.actions.fetchMyProfile();
  expect(app.store.getState().user).toMatchObject(answers);

  // One that is sent and read under the name of another would come back all the same.
  const { profile } = app.sandbox.world.members.demo ?? {};
  const chosen = Object.keys(profile?.answers ?? {}) as OptionListName[];
  expect(profile?.answers).toEqual(
    Object.fromEntries(chosen.map((list) => [list, [second(list).code]])),
  );
  expect(profile).toMatchObject({
    monthDiagnosed: 9,
    yearDiagnosed: 2019,
    womensHealth: {
      menopausal: 'post',
      pathology: { answered: true, er: 'positive', pr: 'negative', her2: 'positive' },
      pregnant: false,
    },
  });
});

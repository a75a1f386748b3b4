import type { ProfileAnswers } from '@/lib/memberRecords';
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
  const answers = {
    aboutMe: 'I sail.',
    altTherapy: true,
    altTherapyCode: second('therapies').code,
    birthDate: '1971-02-03',
    childrenAgeCode: second('dependentOptions').code,
    comorbidities: map('comorbidities'),
    conditionTestings: map('conditionTests'),
    countryCode: 'US',
    customTrigger: 'Loud fans & cold rooms',
    diets: map('diets'),
    diseaseTypeCode: second('diseaseTypes').code,
    genderCode: second('genders').code,
    hasChildren: true,
    monthDiagnosed: '09',
    pathology1Answered: true,
    pathology1Er: 'positive',
    pathology1Pr: 'negative',
    pathology1Her2: '',
    pathology2MenopauseStatusCode: 'post',
    personalityType: map('interests'),
    pregnantNow: false,
    question: second('icebreakerQuestions').text,
    questionCode: second('icebreakerQuestions').code,
    relationshipStatusCode: second('relationshipStatuses').code,
    selectedMedications: map('medications'),
    selectedSymptoms: map('symptoms'),
    severity: 3,
    subDiseaseType1: map('diseaseTypeOptionsOne'),
    subDiseaseType2: map('diseaseTypeOptionsTwo'),
    topics: map('topics'),
    treatmentCode: second('treatments').code,
    triggers: map('triggers'),
    whoKnowsCode: second('disclosureStatuses').code,
    workStatusCode: second('employmentStatuses').code,
    yearDiagnosed: '2019',
    zipCode: '98101',
  } satisfies Partial<ProfileAnswers>;
  await saveAnswers(answers);

  const { profile } = app.sandbox.world.members.demo ?? {};
  const chosen = Object.keys(profile?.answers ?? {}) as OptionListName[];
  expect(chosen).toHaveLength(19);
  expect(profile?.answers).toEqual(
    Object.fromEntries(chosen.map((list) => [list, [second(list).code]])),
  );
  expect(profile).toMatchObject({
    aboutMe: 'I sail.',
    birthDate: '1971-02-03',
    customTrigger: 'Loud fans & cold rooms',
    monthDiagnosed: 9,
    place: { town: 'Seattle', countryCode: 'US', zipCode: '98101' },
    severity: 3,
    womensHealth: {
      menopausal: 'post',
      pathology: { answered: true, er: 'positive', pr: 'negative', her2: '' },
      pregnant: false,
    },
    yearDiagnosed: 2019,
  });

  await app.actions.fetchMyProfile();
  expect(app.store.getState().user).toMatchObject(answers);
});

/*
 * Saves a full set of profile answers, resets them in the store, fetches the profile again and
 * expects the same values back. Then it looks into the sandbox's own record, to see under which
 * list or field each value was stored. One app with a signed-in member is started before the test
 * and stopped after it. The answers come from the sandbox's option lists where a field has one.
 */
import { initialAnswers, type ProfileAnswers } from '@/lib/profileAnswers';
import { push } from '@/platform/push';
import { setAppStore } from '@/services/session/appStore';
import { startTestApp, type TestApp } from '@/store/testApp';
import type { OptionListName } from '../../../sandbox/seed/types';
import { optionLists } from '../../../sandbox/world/content';
import { saveAnswers } from './saveAnswers';

let app: TestApp;
beforeAll(async () => {
  // Only these two levels are silenced, so `console.error` still shows up in the test output.
  for (const level of ['debug', 'warn'] as const) jest.spyOn(console, level).mockImplementation();
  jest.spyOn(push, 'getToken').mockResolvedValue(null);
  app = await startTestApp();
  // `saveAnswers` reaches the store through `appStore`, not through a parameter, so it has to be
  // this app's store before anything is saved.
  setAppStore(app.store);
  await app.signIn();
  await app.actions.fetchBaseData();
});
afterAll(() => app.stop());

/** Returns an option that is in no other list, and isn't the first one of its list. */
const getOption = (list: OptionListName) => {
  // Index 1 is the second option. A mapping that falls back to a first option, or reads another
  // list, therefore gives a different value. A list with fewer than two options yields empty
  // strings.
  const { code = '', text = '' } = optionLists[list][1] ?? {};
  return { code, text };
};
/**
 * Answers with several choices are maps from code to text. This one has a single entry.
 */
const getOptionMap = (list: OptionListName) => ({ [getOption(list).code]: getOption(list).text });

test('saves and reloads every answer in its own field', async () => {
  // A text and its code, such as `treatment` and `treatmentCode`, must come from the same list,
  // because they describe one choice.
  const getText = (list: OptionListName) => getOption(list).text;
  // The back end doesn't return the disease type under the names of a sister app.
  const answers: Omit<ProfileAnswers, 'msType' | 'msTypeCode'> = {
    aboutMe: 'I sail.',
    altTherapy: true,
    altTherapyCode: getOption('therapies').code,
    altTherapyText: getText('therapies'),
    birthDate: '1971-02-03',
    birthYear: '1971',
    childrenAge: getText('dependentOptions'),
    childrenAgeCode: getOption('dependentOptions').code,
    comorbidities: getOptionMap('comorbidities'),
    conditionTestings: getOptionMap('conditionTests'),
    countryCode: 'US',
    countryName: 'United States',
    customTrigger: 'Loud fans & cold rooms',
    diets: getOptionMap('diets'),
    diseaseType: getText('diseaseTypes'),
    diseaseTypeCode: getOption('diseaseTypes').code,
    gender: getText('genders'),
    genderCode: getOption('genders').code,
    genderText: getText('genders'),
    hasChildren: true,
    location: 'Seattle, WA',
    medications: [getText('medications')],
    monthDiagnosed: '09',
    pathology1Answered: true,
    pathology1Er: 'positive',
    pathology1Pr: 'negative',
    pathology1Her2: 'positive',
    pathology2MenopauseStatus: 'Post-menopausal',
    pathology2MenopauseStatusCode: 'post',
    personalityType: getOptionMap('interests'),
    pregnantNow: false,
    question: getText('icebreakerQuestions'),
    questionCode: getOption('icebreakerQuestions').code,
    questionCodeInactive: false,
    relationshipStatus: getText('relationshipStatuses'),
    relationshipStatusCode: getOption('relationshipStatuses').code,
    selectedMedications: getOptionMap('medications'),
    selectedSymptoms: getOptionMap('symptoms'),
    severity: 3,
    subDiseaseType1: getOptionMap('diseaseTypeOptionsOne'),
    subDiseaseType2: getOptionMap('diseaseTypeOptionsTwo'),
    symptoms: [getText('symptoms')],
    topics: getOptionMap('topics'),
    treatment: getText('treatments'),
    treatmentCode: getOption('treatments').code,
    triggers: getOptionMap('triggers'),
    whoKnows: getText('disclosureStatuses'),
    whoKnowsCode: getOption('disclosureStatuses').code,
    workStatus: getText('employmentStatuses'),
    workStatusCode: getOption('employmentStatuses').code,
    yearDiagnosed: '2019',
    zipCode: '98101',
  };
  await saveAnswers(answers);
  // `saveAnswers` also puts the answers into the store. Without this reset, the comparison below
  // could pass on those copies, even if the back end returned nothing.
  await app.actions.setUserProfile(initialAnswers); // removes the local answers before reloading them
  await app.actions.fetchMyProfile();
  // The user in the store has more fields than `answers`, and `toMatchObject` ignores them.
  expect(app.store.getState().user).toMatchObject(answers);

  // If two fields were swapped both when saving and when loading, the check above wouldn't notice.
  const { profile } = app.sandbox.world.members.demo ?? {};
  // The lists are read from the stored record. If `genders` is among them, it must hold exactly
  // the code of `getOption('genders')`. Without a stored profile, `undefined` is compared with
  // `{}`, which fails.
  const chosen = Object.keys(profile?.answers ?? {}) as OptionListName[];
  expect(profile?.answers).toEqual(
    Object.fromEntries(chosen.map((list) => [list, [getOption(list).code]])),
  );
  // These answers have no option list and change their form when saved: '09' becomes 9, '2019'
  // becomes 2019, and the `pathology1` fields become one nested object.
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

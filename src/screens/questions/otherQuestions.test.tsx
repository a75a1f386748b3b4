/*
 * Tests the question pages one by one: when their buttons are enabled, which errors appear, and
 * which answer ends up in the edits, the store or the profile. All tests share one signed-in app,
 * so each first sets the profile values it depends on and then opens the page, which shows those
 * values. Pages opened with `editProfile` are checked through the edited profile, while several
 * others are checked through the member after the last button.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { profileConfig } from '@/config/profileConfig';
import { QVConfig } from '@/config/QVConfig';
import { discardEdits, getEditedProfile, hasUnsavedEdits } from '@/services/questions/profileEdits';
import type { TestApp } from '@/store/testApp';
import { SignUpFormIcebreakerContainer } from './about/SignUpFormIcebreakerContainer';
import { SignUpTopicsContainer } from './about/SignUpTopicsContainer';
import { MoreInfoSeverityContainer } from './condition/MoreInfoSeverityContainer';
import { MoreInfoSubDiseaseTypeContainer } from './condition/MoreInfoSubDiseaseTypeContainer';
import { SignUpDiagnosedDateContainer } from './condition/SignUpDiagnosedDateContainer';
import { SignUpDiseaseTypeContainer } from './condition/SignUpDiseaseTypeContainer';
import { SignUpNameContainer } from './person/SignUpNameContainer';
import { MoreInfoComorbidityContainer } from './symptoms/MoreInfoComorbidityContainer';
import { MoreInfoTriggersContainer } from './symptoms/MoreInfoTriggersContainer';
import {
  waitForRoute,
  limitSteps,
  choose,
  getMoreInfoParams,
  getSignUpParams,
  member,
  openQuestions,
  press,
  getRoute,
  startQuestionTest,
} from './testUtils';
import { SignUpMedicationsContainer } from './treatment/SignUpMedicationsContainer';
import { SignUpTreatmentContainer } from './treatment/SignUpTreatmentContainer';

let app: TestApp;
beforeAll(async () => {
  app = await startQuestionTest();
  await app.signIn();
});
afterAll(() => app.stop());
// Each test starts with the unchanged sample member.
afterEach(async () => {
  await app.actions.clearTemporaryMoreInfo();
  await app.actions.fetchMyProfile();
});

const toggle = (name: string) => fireEvent.press(screen.getByRole('checkbox', { name }));
/**
 * Lists the checked labels in screen order and not in the order of selection: Tamoxifen is toggled
 * before Letrozole below, but comes second.
 */
const getChecked = () =>
  screen
    .queryAllByRole('checkbox', { checked: true })
    .map(({ props }) => props.accessibilityLabel as string);
/**
 * Returns a list because the header and the page can both show a button with the same name. It
 * throws if there is none.
 */
const getButtons = (name: string) => screen.getAllByRole('button', { name });

describe('diagnosis date', () => {
  afterEach(() => jest.restoreAllMocks());
  const errorText = 'Enter a valid diagnosis date';
  const openDiagnosis = () =>
    openQuestions(
      { DiagnosedDate: SignUpDiagnosedDateContainer },
      getMoreInfoParams('DiagnosedDate'),
      ['PregnantNow'],
    );
  // Derived from today's date, so the limits in the table below move along with the calendar.
  const year = new Date().getFullYear();
  const enterDate = (month: string, yearText: string) => {
    fireEvent.changeText(screen.getByLabelText('Month'), month);
    fireEvent.changeText(screen.getByLabelText('Year'), yearText);
  };
  beforeEach(async () => {
    // The stored date has to be emptied before the page opens, because the tests expect to start
    // with blank fields.
    await app.actions.setUserProfile({ yearDiagnosed: '', monthDiagnosed: '' });
    limitSteps('moreInfo', ['DiagnosedDate', 'PregnantNow']);
    openDiagnosis();
  });

  // The oldest accepted year is 105 years back; 106 years back and next year are refused. December
  // of the current year passes whatever the current month is, so only the year is compared with
  // today. A month may have one digit, but 00, 13 and a missing part are refused.
  test.each([
    ['12', `${year}`, true],
    ['1', `${year - 105}`, true],
    ['01', `${year - 106}`, false],
    ['01', `${year + 1}`, false],
    ['13', '2020', false],
    ['00', '2020', false],
    ['', '2020', false],
    ['05', '', false],
  ])('validates %s/%s', async (month, yearText, isValid) => {
    enterDate(month, yearText);
    expect(getButtons('Next')[0]!.props.accessibilityState.disabled).toBe(!isValid);
    // The button reports itself as disabled for an invalid date, yet a press must still be
    // handled, because that press brings up the error text.
    press('Next');
    expect(screen.queryByText(errorText) === null).toBe(isValid);
    await waitForRoute(isValid ? 'PregnantNow' : 'DiagnosedDate');
  });

  test('can be left empty if it is optional', async () => {
    // Here the disabled look doesn't block the member: with both fields empty, a press goes on to
    // the next question.
    expect(getButtons('Next')[0]).toBeDisabled();
    press('Next');
    await waitForRoute('PregnantNow');
    expect(app.store.getState().util.moreInfo ?? {}).toEqual({}); // the answer is unchanged
  });

  test('accepts a stored year without a month, but not another one', async () => {
    // The page from `beforeEach` was opened without a date. It is closed so that the new one
    // starts from the stored year.
    screen.unmount();
    await app.actions.setUserProfile({ yearDiagnosed: '2015' });
    openDiagnosis();
    // Without a month, 2016 is refused because it differs from the stored 2015. Typing 2015 again
    // restores the stored answer, which is accepted as it is.
    enterDate('', '2016');
    expect(getButtons('Next')[0]).toBeDisabled();
    enterDate('', '2015');
    expect(getButtons('Next')[0]).toBeEnabled();
    press('Next');
    await waitForRoute('PregnantNow');
  });

  test('must be completed or cleared before "Save and exit"', async () => {
    // A month without a year is neither an answer nor a skipped question, so leaving is refused
    // until both fields are empty.
    enterDate('05', '');
    press('Save and exit');
    expect(screen.getByText(errorText)).toBeOnTheScreen();
    expect(getRoute()?.name).toBe('DiagnosedDate');
    enterDate('', '');
    press('Save and exit');
    await waitForRoute('YourProfileModal');
  });

  test('resets "not diagnosed yet" when a date field gets the focus', () => {
    choose('I’m not diagnosed yet');
    expect(getButtons('Next')[0]).toBeEnabled();
    // Focus alone is enough to clear the choice. No date has been typed yet, so the page is
    // unanswered again.
    fireEvent(screen.getByLabelText('Year'), 'focus');
    expect(screen.getByRole('radio', { checked: false })).toBeOnTheScreen();
    expect(getButtons('Next')[0]).toBeDisabled();
  });
});

test('"None of these" replaces all medications, and replaces the last one that is cleared', async () => {
  await app.actions.setUserProfile({
    selectedMedications: { gone: 'Gone' },
    medications: ['Gone'],
  });
  openQuestions({ MedicationsModal: SignUpMedicationsContainer }, { editProfile: true });
  // The misspelt name must still find exactly one option, so the search has to tolerate a wrong
  // letter.
  fireEvent.changeText(screen.getByLabelText('Search medications'), 'tamoxyfen');
  expect(screen.getAllByRole('checkbox')).toHaveLength(1);
  toggle('Tamoxifen');
  // Emptying the search brings back the other options, and the selection made while searching must
  // survive it.
  fireEvent.changeText(screen.getByLabelText('Search medications'), '');
  toggle('Letrozole');
  expect(getChecked()).toEqual(['Letrozole', 'Tamoxifen']);
  toggle('None of these');
  expect(getChecked()).toEqual(['None of these']);
  toggle('Tamoxifen');
  expect(getChecked()).toEqual(['Tamoxifen']);
  // Clearing the only selected medication falls back to "None of these", so the list doesn't end
  // up empty.
  toggle('Tamoxifen');
  expect(getChecked()).toEqual(['None of these']);
  press('Done');
  await waitForRoute('YourProfileModal');
  // `toMatchObject` compares arrays in full, so `medications` also proves that the stored 'Gone'
  // has been dropped.
  expect(getEditedProfile()).toMatchObject({
    selectedMedications: { 'vdr-none': 'None of these' },
    medications: ['None of these'],
  });
});

test('only counts another clinical stage as a change', async () => {
  // Starts without edits, because the first round expects `hasUnsavedEdits` to be false.
  await discardEdits();
  const stages = [];
  // The sample member has Stage II. Choosing it gives no edit, Stage III gives 'vdr-iii' both
  // times, and returning to Stage II removes the edit again instead of storing it as a new value.
  for (const stage of ['Stage II', 'Stage III', 'Stage III', 'Stage II']) {
    openQuestions({ DiseaseTypeModal: SignUpDiseaseTypeContainer }, { editProfile: true });
    choose(stage);
    press('Done');
    await waitForRoute('YourProfileModal');
    stages.push([getEditedProfile().msTypeCode, hasUnsavedEdits(app.store.getState())]);
    screen.unmount();
  }
  expect(stages).toEqual([
    ['', false],
    ['vdr-iii', true],
    ['vdr-iii', true],
    ['', false],
  ]);
});

test('requires a treatment when the page’s own button is pressed, but not the header’s', async () => {
  await app.actions.setUserProfile({ treatmentCode: '', treatment: '' });
  // Opened with the parameters of AltTherapy, whose button reads "Finish" and leads out of the
  // questionnaire.
  openQuestions({ MoreInfoTreatment: SignUpTreatmentContainer }, getMoreInfoParams('AltTherapy'));
  press('Finish');
  expect(screen.getByText('Please select your treatment status')).toBeOnTheScreen();
  expect(getButtons('Save and exit')).toHaveLength(1);
  press('Finish', 'header');
  await waitForRoute('YourProfileModal');
});

test('requires a topic after the last one was cleared', async () => {
  await app.actions.setUserProfile({ topics: {} });
  openQuestions({ TopicsModal: SignUpTopicsContainer }, { editProfile: true });
  // An empty selection is accepted as long as nothing was touched. Selecting a topic and clearing
  // it again leaves the same empty set, but now counts as an error.
  expect(getButtons('Done')[0]).toBeEnabled();
  toggle('Family and children');
  toggle('Family and children');
  expect(screen.getByText('Please select at least one topic')).toBeOnTheScreen();
  expect(getButtons('Done')[0]).toBeDisabled();
});

test('keeps an answer that is no longer offered until the member changes another one', async () => {
  await app.actions.setUserProfile({ comorbidities: { gone: 'Gone', 'vdr-asthma': 'Asthma' } });
  const page = { MoreInfoComorbidityModal: MoreInfoComorbidityContainer };
  openQuestions(page, { editProfile: true });
  // Pressing "Done" without a change must keep the stored code 'gone'. In the second round, adding
  // Arthritis drops it and keeps Asthma.
  press('Done');
  await waitForRoute('YourProfileModal');
  expect(Object.keys(getEditedProfile().comorbidities)).toEqual(['gone', 'vdr-asthma']);
  screen.unmount();
  openQuestions(page, { editProfile: true });
  toggle('Arthritis');
  press('Done');
  await waitForRoute('YourProfileModal');
  expect(Object.keys(getEditedProfile().comorbidities)).toEqual(['vdr-asthma', 'vdr-arthritis']);
});

test('selects and clears "Something else" together with the member’s own trigger', async () => {
  await app.actions.setUserProfile({ triggers: {}, customTrigger: '' });
  openQuestions({ MoreInfoTriggersModal: MoreInfoTriggersContainer }, { editProfile: true });
  const field = screen.getByLabelText('Fill in open text');
  fireEvent(field, 'focus');
  // Typing an own trigger selects "Something else" without a tap on the checkbox; clearing the
  // checkbox then empties the text.
  fireEvent.changeText(field, 'Mondays');
  expect(getChecked()).toEqual(['Something else']);
  toggle('Something else');
  expect(screen.getByLabelText('Fill in open text').props.value).toBe('');
});

test('replaces the member’s own question with a selected option', async () => {
  await app.actions.setUserProfile({ question: 'Rain?', questionCode: '' });
  openQuestions({ IcebreakerModal: SignUpFormIcebreakerContainer }, { editProfile: true });
  choose(/perfect Saturday/);
  // `getByRole` throws on more than one match, so this also proves that the member's own question
  // is no longer selected.
  expect(screen.getByRole('radio', { checked: true })).toHaveTextContent(/perfect Saturday/);
  expect(getButtons('Done')[0]).toBeEnabled();
});

test('shows the second question of the page after the first "Next"', async () => {
  openQuestions(
    { MoreInfoSubDiseaseType: MoreInfoSubDiseaseTypeContainer },
    getMoreInfoParams('AltTherapy'),
  );
  toggle('Ductal');
  expect(screen.queryByText('Left side')).toBeNull();
  // The first press only reveals the second question on the same page; the second press leaves it.
  press('Finish');
  toggle('Left side');
  press('Finish');
  await waitForRoute('YourProfileModal');
  expect(member()).toMatchObject({
    subDiseaseType1: { 'vdr-ductal': 'Ductal' },
    subDiseaseType2: { 'vdr-left': 'Left side' },
  });
});

test('accepts the default severity, and updates the list of steps even after the last question', async () => {
  // The spy still runs the real method, so the list of steps is really updated while the call is
  // recorded.
  const updateSteps = jest.spyOn(QVConfig, 'updateProfileScreensStatus');
  openQuestions({ MoreInfoSeverity: MoreInfoSeverityContainer }, getMoreInfoParams('AltTherapy'));
  press('Finish');
  await waitForRoute('YourProfileModal');
  expect(member().severity).toBe(3);
  expect(updateSteps).toHaveBeenCalledWith(['SignUpCaregiverContainer'], false);
});

test('doesn’t save answers that are left over from another questionnaire', async () => {
  await app.actions.setTemporaryMoreInfo({ relationshipStatusCode: 'vdr-widowed' });
  // A questionnaire of one screen, so "Finish" ends it. The 'vdr-widowed' left in the temporary
  // answers must not reach the profile, which stays at 'vdr-married'.
  const screens = profileConfig.completeProfile.slice(0, 1);
  openQuestions({ MoreInfoSeverityContainer }, { completeProfileIndex: 1, screens });
  press('Finish');
  await waitForRoute('MessagesContainer');
  expect(member()).toMatchObject({ severity: 3, relationshipStatusCode: 'vdr-married' });
});

test('requires both parts of the name', async () => {
  await app.actions.setUserProfile({ firstName: '', lastName: '' });
  openQuestions({ SignUpNameContainer }, getSignUpParams('SignUpGenderContainer'));
  fireEvent.changeText(screen.getByLabelText('First name'), 'Ann');
  expect(getButtons('Next')[0]).toBeDisabled();
  press('Next');
  // The press marks both fields as used, but "Ann" is valid, so only the last name shows the
  // message.
  expect(screen.getAllByText('Should not be empty')).toHaveLength(1);
  fireEvent.changeText(screen.getByLabelText('Last name'), 'Lee');
  expect(screen.queryByText('Should not be empty')).toBeNull();
  expect(getButtons('Next')[0]).toBeEnabled();
});

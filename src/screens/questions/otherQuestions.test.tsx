import { fireEvent, screen } from '@testing-library/react-native';
import { profileConfig } from '@/config/profileConfig';
import { QVConfig } from '@/config/QVConfig';
import { editedProfile } from '@/services/questions/profileEdits';
import type { TestApp } from '@/store/testApp';
import { SignUpFormIcebreakerContainer } from './about/SignUpFormIcebreakerContainer';
import { SignUpTopicsContainer } from './about/SignUpTopicsContainer';
import { MoreInfoSeverityContainer } from './condition/MoreInfoSeverityContainer';
import { MoreInfoSubDiseaseTypeContainer } from './condition/MoreInfoSubDiseaseTypeContainer';
import { SignUpDiagnosedDateContainer } from './condition/SignUpDiagnosedDateContainer';
import { SignUpNameContainer } from './person/SignUpNameContainer';
import { MoreInfoComorbidityContainer } from './symptoms/MoreInfoComorbidityContainer';
import { MoreInfoTriggersContainer } from './symptoms/MoreInfoTriggersContainer';
import {
  arriveAt,
  askOnly,
  choose,
  inMoreInfo,
  inSignUp,
  member,
  open,
  press,
  route,
  startQuestions,
} from './testRun';
import { SignUpMedicationsContainer } from './treatment/SignUpMedicationsContainer';
import { SignUpTreatmentContainer } from './treatment/SignUpTreatmentContainer';

let app: TestApp;
beforeAll(async () => {
  app = await startQuestions();
  await app.signIn();
});
afterAll(() => app.stop());
// Each of them has the sample member as the back end knows her.
afterEach(async () => {
  await app.actions.clearTemporaryMoreInfo();
  await app.actions.fetchMyProfile();
});

const tick = (name: string) => fireEvent.press(screen.getByRole('checkbox', { name }));
const ticked = () =>
  screen
    .queryAllByRole('checkbox', { checked: true })
    .map(({ props }) => props.accessibilityLabel as string);
const button = (name: string) => screen.getAllByRole('button', { name });

describe('the date of the diagnosis', () => {
  afterEach(() => jest.restoreAllMocks());
  const wrong = 'Enter a valid diagnosis date';
  const year = new Date().getFullYear();
  const write = (month: string, text: string) => {
    fireEvent.changeText(screen.getByLabelText('Month'), month);
    fireEvent.changeText(screen.getByLabelText('Year'), text);
  };
  beforeEach(async () => {
    await app.actions.setUserProfile({ yearDiagnosed: '', monthDiagnosed: '' });
    askOnly('moreInfo', ['DiagnosedDate', 'PregnantNow']);
    open({ DiagnosedDate: SignUpDiagnosedDateContainer }, inMoreInfo('DiagnosedDate'), [
      'PregnantNow',
    ]);
  });

  test.each([
    ['12', `${year}`, true],
    ['1', `${year - 105}`, true],
    ['01', `${year - 106}`, false],
    ['01', `${year + 1}`, false],
    ['13', '2020', false],
    ['00', '2020', false],
    ['', '2020', false],
    ['05', '', false],
  ])('%s/%s', async (month, text, isValid) => {
    write(month, text);
    expect(button('Next')[0]!.props.accessibilityState.disabled).toBe(!isValid);
    press('Next');
    expect(screen.queryByText(wrong) === null).toBe(isValid);
    await arriveAt(isValid ? 'PregnantNow' : 'DiagnosedDate');
  });

  test('may be left open, and then stays so', async () => {
    expect(button('Next')[0]).toBeDisabled();
    press('Next');
    await arriveAt('PregnantNow');
    expect(app.store.getState().util.moreInfo).toEqual({ yearDiagnosed: '', monthDiagnosed: '' });
  });

  test('half of one has to be finished before the run can end', async () => {
    write('05', '');
    press('Save and exit');
    expect(screen.getByText(wrong)).toBeOnTheScreen();
    expect(route()?.name).toBe('DiagnosedDate');
    write('', '');
    press('Save and exit');
    await arriveAt('YourProfileModal');
  });

  test('"not yet" is an answer until somebody writes a date', () => {
    choose('I’m not diagnosed yet');
    expect(button('Next')[0]).toBeEnabled();
    fireEvent(screen.getByLabelText('Year'), 'focus');
    expect(screen.getByRole('radio', { checked: false })).toBeOnTheScreen();
    expect(button('Next')[0]).toBeDisabled();
  });
});

test('no medication stands beside others, and takes the place of the last one', async () => {
  await app.actions.setUserProfile({
    selectedMedications: { gone: 'Gone' },
    medications: ['Gone'],
  });
  open({ MedicationsModal: SignUpMedicationsContainer }, { editProfile: true });
  fireEvent.changeText(screen.getByLabelText('Search medications'), 'tamoxyfen');
  expect(screen.getAllByRole('checkbox')).toHaveLength(1);
  tick('Tamoxifen');
  fireEvent.changeText(screen.getByLabelText('Search medications'), '');
  tick('Letrozole');
  expect(ticked()).toEqual(['Letrozole', 'Tamoxifen']);
  tick('None of these');
  expect(ticked()).toEqual(['None of these']);
  tick('Tamoxifen');
  expect(ticked()).toEqual(['Tamoxifen']);
  tick('Tamoxifen');
  expect(ticked()).toEqual(['None of these']);
  press('Done');
  await arriveAt('YourProfileModal');
  expect(editedProfile()).toMatchObject({
    selectedMedications: { 'vdr-none': 'None of these' },
    medications: ['None of these'],
  });
});

test('the treatment is asked for by the page, but not by the header', async () => {
  await app.actions.setUserProfile({ treatmentCode: '', treatment: '' });
  open({ MoreInfoTreatment: SignUpTreatmentContainer }, inMoreInfo('AltTherapy'));
  press('Finish');
  expect(screen.getByText('Please select your treatment status')).toBeOnTheScreen();
  expect(button('Save and exit')).toHaveLength(1);
  press('Finish', 'header');
  await arriveAt('YourProfileModal');
});

test('topics that were taken back have to be chosen anew', async () => {
  await app.actions.setUserProfile({ topics: {} });
  open({ TopicsModal: SignUpTopicsContainer }, { editProfile: true });
  expect(button('Done')[0]).toBeEnabled();
  tick('Family and children');
  tick('Family and children');
  expect(screen.getByText('Please select at least one topic')).toBeOnTheScreen();
  expect(button('Done')[0]).toBeDisabled();
});

test('an answer that is no longer offered stays until another one is changed', async () => {
  await app.actions.setUserProfile({ comorbidities: { gone: 'Gone', 'vdr-asthma': 'Asthma' } });
  const page = { MoreInfoComorbidityModal: MoreInfoComorbidityContainer };
  open(page, { editProfile: true });
  press('Done');
  await arriveAt('YourProfileModal');
  expect(Object.keys(editedProfile().comorbidities)).toEqual(['gone', 'vdr-asthma']);
  screen.unmount();
  open(page, { editProfile: true });
  tick('Arthritis');
  press('Done');
  await arriveAt('YourProfileModal');
  expect(Object.keys(editedProfile().comorbidities)).toEqual(['vdr-asthma', 'vdr-arthritis']);
});

test('a trigger in the member’s own words goes with "something else"', async () => {
  await app.actions.setUserProfile({ triggers: {}, customTrigger: '' });
  open({ MoreInfoTriggersModal: MoreInfoTriggersContainer }, { editProfile: true });
  const field = screen.getByLabelText('Fill in open text');
  fireEvent(field, 'focus');
  fireEvent.changeText(field, 'Mondays');
  expect(ticked()).toEqual(['Something else']);
  tick('Something else');
  expect(screen.getByLabelText('Fill in open text').props.value).toBe('');
});

test('a question on offer takes the place of the member’s own', async () => {
  await app.actions.setUserProfile({ question: 'Rain?', questionCode: '' });
  open({ IcebreakerModal: SignUpFormIcebreakerContainer }, { editProfile: true });
  choose(/perfect Saturday/);
  expect(screen.getByRole('radio', { checked: true })).toHaveTextContent(/perfect Saturday/);
  expect(button('Done')[0]).toBeEnabled();
});

test('the first "Next" leads to the second question of the page', async () => {
  open({ MoreInfoSubDiseaseType: MoreInfoSubDiseaseTypeContainer }, inMoreInfo('AltTherapy'));
  tick('Ductal');
  expect(screen.queryByText('Left side')).toBeNull();
  press('Finish');
  tick('Left side');
  press('Finish');
  await arriveAt('YourProfileModal');
  expect(member()).toMatchObject({
    subDiseaseType1: { 'vdr-ductal': 'Ductal' },
    subDiseaseType2: { 'vdr-left': 'Left side' },
  });
});

test('the middle of the scale is an answer, and switches what follows at a run’s end as well', async () => {
  const switched = jest.spyOn(QVConfig, 'updateProfileScreensStatus');
  open({ MoreInfoSeverity: MoreInfoSeverityContainer }, inMoreInfo('AltTherapy'));
  press('Finish');
  await arriveAt('YourProfileModal');
  expect(member().severity).toBe(3);
  expect(switched).toHaveBeenCalledWith(['SignUpCaregiverContainer'], false);
});

test('what an abandoned run has left isn’t published with another one', async () => {
  await app.actions.setTemporaryMoreInfo({ relationshipStatusCode: 'vdr-widowed' });
  const screens = profileConfig.completeProfile.slice(0, 1);
  open({ MoreInfoSeverityContainer }, { completeProfileIndex: 1, screens });
  press('Finish');
  await arriveAt('MessagesContainer');
  expect(member()).toMatchObject({ severity: 3, relationshipStatusCode: 'vdr-married' });
});

test('a name has two parts', async () => {
  await app.actions.setUserProfile({ firstName: '', lastName: '' });
  open({ SignUpNameContainer }, inSignUp('SignUpGenderContainer'));
  fireEvent.changeText(screen.getByLabelText('First name'), 'Ann');
  expect(button('Next')[0]).toBeDisabled();
  press('Next');
  expect(screen.getAllByText('Should not be empty')).toHaveLength(1);
  fireEvent.changeText(screen.getByLabelText('Last name'), 'Lee');
  expect(screen.queryByText('Should not be empty')).toBeNull();
  expect(button('Next')[0]).toBeEnabled();
});

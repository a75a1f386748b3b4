/*
 * Walks through the more-info questions as a member would and checks what is sent to the back end
 * and what comes back. The answers are collected across the pages and sent when the member
 * finishes or exits, so the tests inspect the request bodies as well as the profile fetched
 * afterwards. Each test starts its own app and signs in.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { switchQuestionsByGender } from '@/config/questionSwitches';
import type { TestApp } from '@/store/testApp';
import { SignUpDiagnosedDateContainer } from './condition/SignUpDiagnosedDateContainer';
import { SignUpPregnantNowContainer } from './condition/SignUpPregnantNowContainer';
import { MoreInfoChildrenContainer } from './life/MoreInfoChildrenContainer';
import { MoreInfoRelationshipContainer } from './life/MoreInfoRelationshipContainer';
import {
  waitForRoute,
  limitSteps,
  choose,
  getMoreInfoParams,
  member,
  openQuestions,
  press,
  startQuestionTest,
  getTitle,
} from './testUtils';
import { SignUpAltTherapyContainer } from './treatment/SignUpAltTherapyContainer';

const updatePath = '/core/shared/updateUserProfile';
/**
 * The keys are used twice: as the steps of the questionnaire and as the names of the routes that
 * the tests wait for.
 */
const questions = {
  MoreInfoRelationship: MoreInfoRelationshipContainer,
  MoreInfoChildren: MoreInfoChildrenContainer,
  DiagnosedDate: SignUpDiagnosedDateContainer,
  PregnantNow: SignUpPregnantNowContainer,
  AltTherapy: SignUpAltTherapyContainer,
};

let app: TestApp;
beforeEach(async () => {
  app = await startQuestionTest();
  limitSteps('moreInfo', Object.keys(questions));
  await app.signIn();
});
// The gender switch lives outside the app under test, so it has to be reset here or it would
// affect later tests.
afterEach(() => {
  switchQuestionsByGender('');
  return app.stop();
});

const getLastRequest = async () =>
  ((await app.getRequestBodies(updatePath)).at(-1) as { clientUserRequest: object })
    .clientUserRequest;

test('saves all more-info answers in one request', async () => {
  openQuestions(questions, getMoreInfoParams('MoreInfoRelationship'));
  const titles = [getTitle()];
  const goNext = async (next: string) => {
    press('Next');
    await waitForRoute(next);
    titles.push(getTitle());
  };
  choose('Widowed');
  await goNext('MoreInfoChildren');
  choose('Yes');
  // This choice exists only after the "Yes" above, which reveals the follow-up question.
  choose('Grown up');
  await goNext('DiagnosedDate');
  fireEvent.changeText(screen.getByLabelText('Month'), '04');
  fireEvent.changeText(screen.getByLabelText('Year'), '2019');
  await goNext('PregnantNow');
  choose('No');
  await goNext('AltTherapy');
  choose('Yes');
  expect(screen.queryByRole('radio', { name: 'None of these' })).toBeNull(); // would be the same as "No"
  choose('Yoga');
  // Nothing may be sent before the last page is finished.
  expect(await app.getRequestBodies(updatePath)).toEqual([]);
  press('Finish');
  await waitForRoute('YourProfileModal');

  expect(titles).toEqual([
    'Relationship',
    'Children',
    'Diagnosis',
    'Pregnancy',
    'Alternative Therapies',
  ]);
  expect(await app.getRequestBodies(updatePath)).toHaveLength(1);
  // Some names differ from those in the store: `hasChildren` is sent as `childStatus` and
  // `childrenAgeCode` as `ageOptionCode`. The typed month "04" is sent as the number 4.
  expect(await getLastRequest()).toMatchObject({
    relationshipStatusCode: 'vdr-widowed',
    childStatus: true,
    ageOptionCode: 'vdr-grown-up',
    yearDiagnosed: 2019,
    monthDiagnosed: 4,
    pregnancy: false,
    additionalTherapyCode: 'vdr-yoga',
  });
  // Fetching the profile again shows that the answers come back from the back end, with the texts
  // that belong to the codes.
  await app.actions.fetchMyProfile();
  expect(member()).toMatchObject({ relationshipStatus: 'Widowed', childrenAge: 'Grown up' });
});

test('clears the follow-up answer when a "Yes" changes to "No"', async () => {
  openQuestions(
    { MoreInfoChildren: MoreInfoChildrenContainer },
    getMoreInfoParams('MoreInfoChildren'),
  );
  choose('Yes');
  choose('Teenagers');
  choose('No');
  // Shows the follow-up again. "Teenagers" must not be selected any more, because the change to
  // "No" has erased its code.
  choose('Yes');
  expect(screen.queryByRole('radio', { checked: true, name: 'Teenagers' })).toBeNull();
  choose('No');
  press('Save and exit');
  await waitForRoute('YourProfileModal');
  // The empty code is sent explicitly, so that the back end clears the age too.
  expect(await getLastRequest()).toMatchObject({ childStatus: false, ageOptionCode: '' });
  await app.actions.fetchMyProfile();
  expect(member()).toMatchObject({ hasChildren: false, childrenAge: '' });
});

test('men aren’t asked whether they are pregnant', async () => {
  // Must run before the questions are opened, so that the pregnancy step is already left out.
  switchQuestionsByGender('vdr-male');
  // Puts the question that this test opens first and keeps the order of the others.
  const { DiagnosedDate, ...others } = questions;
  openQuestions({ DiagnosedDate, ...others }, getMoreInfoParams('DiagnosedDate'));
  choose('I’m not diagnosed yet');
  press('Next', 'header');
  // The step after the diagnosis would be PregnantNow, but it is skipped.
  await waitForRoute('AltTherapy');
  press('Finish');
  await waitForRoute('YourProfileModal');
  // Null is a real answer, "not diagnosed yet", so it has to be in the request and not be left out
  // like an unanswered field.
  expect(await getLastRequest()).toMatchObject({ yearDiagnosed: null });
  await app.actions.fetchMyProfile();
  expect(member().yearDiagnosed).toBeNull();
});

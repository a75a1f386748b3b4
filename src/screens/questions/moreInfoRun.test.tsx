/*
 * Walks the "more info" questions from page to page in a test app and checks what the app sends
 * and what the profile holds afterwards. A test opens some pages, answers them through the
 * rendered controls, leaves the run, and compares the body of the latest update request with the
 * expected codes. It then fetches the profile again to check the stored result. Every test has its
 * own signed-in app, which is stopped afterwards.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { switchQuestionsByGender } from '@/config/questionSwitches';
import type { TestApp } from '@/store/testApp';
import { SignUpDiagnosedDateContainer } from './condition/SignUpDiagnosedDateContainer';
import { SignUpPregnantNowContainer } from './condition/SignUpPregnantNowContainer';
import { MoreInfoChildrenContainer } from './life/MoreInfoChildrenContainer';
import { MoreInfoRelationshipContainer } from './life/MoreInfoRelationshipContainer';
import {
  arriveAt,
  askOnly,
  choose,
  inMoreInfo,
  member,
  open,
  press,
  startQuestions,
  title,
} from './testRun';
import { SignUpAltTherapyContainer } from './treatment/SignUpAltTherapyContainer';

const update = '/core/shared/updateUserProfile';
const questions = {
  MoreInfoRelationship: MoreInfoRelationshipContainer,
  MoreInfoChildren: MoreInfoChildrenContainer,
  DiagnosedDate: SignUpDiagnosedDateContainer,
  PregnantNow: SignUpPregnantNowContainer,
  AltTherapy: SignUpAltTherapyContainer,
};

let app: TestApp;
beforeEach(async () => {
  app = await startQuestions();
  askOnly('moreInfo', Object.keys(questions));
  await app.signIn();
});
afterEach(() => {
  // The gender test changes this switch outside the app object, so stopping the app isn't relied
  // on to undo it.
  switchQuestionsByGender('');
  return app.stop();
});

/**
 * Takes the newest update request. If none was sent, `at(-1)` is undefined and reading the body
 * throws, so the test fails here.
 */
const lastSent = async () =>
  ((await app.sentTo(update)).at(-1) as { clientUserRequest: object }).clientUserRequest;

test('all answers of a run go out together', async () => {
  open(questions, inMoreInfo('MoreInfoRelationship'));
  const titles = [title()];
  // Waits for the next page before it reads the title; otherwise the title of the page being left
  // could be recorded twice.
  const goOn = async (next: string) => {
    press('Next');
    await arriveAt(next);
    titles.push(title());
  };
  choose('Widowed');
  await goOn('MoreInfoChildren');
  choose('Yes');
  choose('Grown up');
  await goOn('DiagnosedDate');
  fireEvent.changeText(screen.getByLabelText('Month'), '04');
  fireEvent.changeText(screen.getByLabelText('Year'), '2019');
  await goOn('PregnantNow');
  choose('No');
  await goOn('AltTherapy');
  choose('Yes');
  expect(screen.queryByRole('radio', { name: 'None of these' })).toBeNull(); // that is a "No"
  choose('Yoga');
  // Four pages have been left by now, so this shows that "Next" sends nothing by itself.
  expect(await app.sentTo(update)).toEqual([]);
  press('Finish');
  await arriveAt('YourProfileModal');

  expect(titles).toEqual([
    'Relationship',
    'Children',
    'Diagnosis',
    'Pregnancy',
    'Alternative Therapies',
  ]);
  expect(await app.sentTo(update)).toHaveLength(1);
  // The typed texts '04' and '2019' must arrive as the numbers 4 and 2019.
  expect(await lastSent()).toMatchObject({
    relationshipStatusCode: 'vdr-widowed',
    childStatus: true,
    ageOptionCode: 'vdr-grown-up',
    yearDiagnosed: 2019,
    monthDiagnosed: 4,
    pregnancy: false,
    additionalTherapyCode: 'vdr-yoga',
  });
  await app.actions.fetchMyProfile();
  expect(member()).toMatchObject({ relationshipStatus: 'Widowed', childrenAge: 'Grown up' });
});

test('a "No" takes back what the "Yes" had led to, also after the profile was read again', async () => {
  open({ MoreInfoChildren: MoreInfoChildrenContainer }, inMoreInfo('MoreInfoChildren'));
  choose('Yes');
  choose('Teenagers');
  choose('No');
  choose('Yes');
  // The second "Yes" must start without an age; "Teenagers" was dropped by the "No" before it.
  expect(screen.queryByRole('radio', { checked: true, name: 'Teenagers' })).toBeNull();
  choose('No');
  press('Save and exit');
  await arriveAt('YourProfileModal');
  expect(await lastSent()).toMatchObject({ childStatus: false, ageOptionCode: '' });
  await app.actions.fetchMyProfile();
  expect(member()).toMatchObject({ hasChildren: false, childrenAge: '' });
});

test('men aren’t asked whether they are pregnant', async () => {
  switchQuestionsByGender('vdr-male');
  // Moves the page where this run starts to the front. PregnantNow stays registered, so the jump
  // to AltTherapy comes from the gender switch and not from an absent page.
  const { DiagnosedDate, ...others } = questions;
  open({ DiagnosedDate, ...others }, inMoreInfo('DiagnosedDate'));
  choose('I’m not diagnosed yet');
  press('Next', 'header');
  await arriveAt('AltTherapy');
  press('Finish');
  await arriveAt('YourProfileModal');
  expect(await lastSent()).toMatchObject({ yearDiagnosed: null });
  await app.actions.fetchMyProfile();
  expect(member().yearDiagnosed).toBeNull();
});

/*
 * Opens one small question in the different questionnaires and checks its buttons, where its
 * answer is kept and when it is sent. The tests share one signed-in app, so its store and its list
 * of sent requests carry over from test to test. Those that look at requests therefore depend on
 * the order, or count the earlier requests first.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Alert } from 'react-native';
import { profileConfig } from '@/config/profileConfig';
import type { ProfileStepParams } from '@/services/navigation/routeParams';
import { getEditedProfile } from '@/services/questions/profileEdits';
import { saveEditedProfile } from '@/services/questions/saveAnswers';
import type { TestApp } from '@/store/testApp';
import {
  waitForRoute,
  getMoreInfoParams,
  getSignUpParams,
  member,
  openQuestions,
  injectFault,
  press,
  startQuestionTest,
} from '../testUtils';
import { QuestionPage } from './QuestionPage';

const updatePath = '/core/shared/updateUserProfile';
const screens = profileConfig.completeProfile.slice(0, 2);
const answer = { relationshipStatusCode: 'vdr-single', relationshipStatus: 'Single' };

/**
 * Serves all questionnaires, because `useQuestion` derives the step from the route's parameters
 * and not from the component. The answer is fixed, so no test has to enter one.
 */
const MoreInfoRelationship = () => (
  <QuestionPage title="Relationship" heading="Are you alone?" answer={answer}>
    {null}
  </QuestionPage>
);

let app: TestApp;
beforeAll(async () => {
  app = await startQuestionTest();
  await app.signIn();
});
afterAll(() => app.stop());
// Empties the code again, so that a 'vdr-single' found later comes from the test itself.
beforeEach(() => app.actions.setUserProfile({ relationshipStatusCode: '' }));

const sentCodes = async () =>
  (
    (await app.getRequestBodies(updatePath)) as {
      clientUserRequest: { relationshipStatusCode: string };
    }[]
  ).map(({ clientUserRequest }) => clientUserRequest.relationshipStatusCode);

// The header's label comes first, then the buttons below the question. The last more-info question
// has no "Save and exit", since `canAlwaysExit` is not set here.
test.each<[string, ProfileStepParams, string, string[]]>([
  ['during sign-up', getSignUpParams('SignUpGenderContainer'), 'Next', ['Next']],
  ['in more-info', getMoreInfoParams('MoreInfoRelationship'), 'Next', ['Next', 'Save and exit']],
  ['at the end of more-info', getMoreInfoParams('AltTherapy'), 'Finish', ['Finish']],
  ['in complete-profile', { completeProfileIndex: 1, screens }, 'Next', ['Next']],
  ['at the end of complete-profile', { completeProfileIndex: 2, screens }, 'Finish', ['Finish']],
  ['in the profile editor', { editProfile: true }, 'Done', []],
])('shows the right buttons %s', (_, params, headerButton, pageButtons) => {
  openQuestions({ MoreInfoRelationship }, params);
  const names = screen.getAllByRole('button').map(({ props }) => props.accessibilityLabel);
  expect(names).toEqual([headerButton, ...pageButtons]);
});

test('stores more-info answers separately until the back end has saved them', async () => {
  const alert = jest.spyOn(Alert, 'alert');
  jest.spyOn(console, 'error').mockImplementation();
  jest.spyOn(console, 'warn').mockImplementation();
  openQuestions({ MoreInfoRelationship }, getMoreInfoParams('MoreInfoRelationship'), [
    'MoreInfoChildren',
  ]);
  press('Next');
  await waitForRoute('MoreInfoChildren');
  expect(member().relationshipStatusCode).toBe('');
  expect(app.store.getState().util.moreInfo).toEqual(answer);
  screen.unmount();

  openQuestions({ MoreInfoRelationship }, getMoreInfoParams('MoreInfoRelationship'));
  await injectFault({ path: updatePath, status: 500, body: { message: 'Out for tea' } });
  press('Save and exit');
  // The second tap must be ignored. `isSubmitting` is a ref that is set before the first `await`,
  // so it already blocks this tap, without waiting for a render.
  press('Save and exit');
  await waitFor(() => expect(alert).toHaveBeenCalledTimes(1));
  expect(alert.mock.calls[0]?.slice(0, 2)).toEqual([
    'There was a problem saving your profile.',
    'Please try again',
  ]);
  // The third argument of `Alert.alert` holds the buttons. This calls the first one's handler, as
  // a tap would.
  alert.mock.calls[0]?.[2]?.[0]?.onPress?.();
  expect(app.store.getState().util.moreInfo).toEqual(answer);

  press('Save and exit');
  await waitForRoute('YourProfileModal');
  // One request failed and one succeeded; a third would mean that the double tap got through. The
  // exact list also requires that no earlier test has sent anything to this path.
  expect(await sentCodes()).toEqual(['vdr-single', 'vdr-single']);
  expect(app.store.getState().util.moreInfo).toEqual({});
  expect(member().relationshipStatusCode).toBe('vdr-single');
});

test('saves each complete-profile answer before the next question', async () => {
  const previousCount = (await sentCodes()).length;
  const params = { completeProfileIndex: 1, screens };
  openQuestions({ MoreInfoRelationship }, params, ['SignUpDiagnosedDateContainer']);
  press('Next', 'header');
  await waitForRoute('SignUpDiagnosedDateContainer');
  // The request is already there when the next question opens, because `openNextQuestion` waits
  // for the save before it navigates.
  expect((await sentCodes()).slice(previousCount)).toEqual(['vdr-single']);
});

test('updates the member record only when the profile editor saves', async () => {
  const previousCount = (await sentCodes()).length;
  openQuestions({ MoreInfoRelationship }, { editProfile: true });
  press('Done');
  await waitForRoute('YourProfileModal');
  expect(getEditedProfile().relationshipStatusCode).toBe('vdr-single');
  // Without `saveOnClose`, "Done" keeps the answer among the edits and goes back. The member's
  // record and the back end get it from `saveEditedProfile` below.
  expect(member().relationshipStatusCode).toBe('');
  expect(await sentCodes()).toHaveLength(previousCount);

  await saveEditedProfile();
  expect(member().relationshipStatusCode).toBe('vdr-single');
  expect((await sentCodes()).slice(previousCount)).toEqual(['vdr-single']);
});

test('discards an answer whose immediate save failed', async () => {
  // `spyOn` returns an existing spy along with its calls, so the alert of the more-info test could
  // otherwise be counted here.
  const alert = jest.spyOn(Alert, 'alert').mockClear();
  openQuestions({ MoreInfoRelationship }, { editProfile: true, saveOnClose: true });
  await injectFault({ path: updatePath, status: 500, body: {} });
  press('Done');
  await waitFor(() => expect(alert).toHaveBeenCalledTimes(1));
  alert.mock.calls[0]?.[2]?.[0]?.onPress?.();
  // `closeEditedQuestion` forgets the edits even after a failed save, which brings back the empty
  // code set before the test.
  expect(getEditedProfile().relationshipStatusCode).toBe('');
});

test('shows what is missing after a tap on "Next"', () => {
  const IncompleteQuestion = () => (
    <QuestionPage title="" heading="" answer={{}} validationError="Please select an option">
      {null}
    </QuestionPage>
  );
  openQuestions(
    { MoreInfoRelationship: IncompleteQuestion },
    getSignUpParams('SignUpGenderContainer'),
  );
  // An answer that is incomplete from the start shows no error yet. The header's button is
  // disabled, but the one below the question still reacts to a tap, which reveals the message.
  expect(screen.queryByText('Please select an option')).toBeNull();
  expect(screen.getAllByRole('button', { name: 'Next' })[0]).toBeDisabled();
  fireEvent.press(screen.getAllByRole('button', { name: 'Next' })[1]!);
  expect(screen.getByText('Please select an option')).toBeOnTheScreen();
});

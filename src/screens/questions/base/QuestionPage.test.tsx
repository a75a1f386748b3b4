import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Alert } from 'react-native';
import { profileConfig } from '@/config/profileConfig';
import type { ProfileStepParams } from '@/services/navigation/routeParams';
import { editedProfile } from '@/services/questions/profileEdits';
import { saveEditedProfile } from '@/services/questions/saveAnswers';
import type { TestApp } from '@/store/testApp';
import {
  arriveAt,
  inMoreInfo,
  inSignUp,
  member,
  open,
  order,
  press,
  startQuestions,
} from '../testRun';
import { QuestionPage } from './QuestionPage';

const update = '/core/shared/updateUserProfile';
const screens = profileConfig.completeProfile.slice(0, 2);
const answer = { relationshipStatusCode: 'vdr-single', relationshipStatus: 'Single' };

const MoreInfoRelationship = () => (
  <QuestionPage title="Relationship" heading="Are you alone?" answer={answer}>
    {null}
  </QuestionPage>
);

let app: TestApp;
beforeAll(async () => {
  app = await startQuestions();
  await app.signIn();
});
afterAll(() => app.stop());
beforeEach(() => app.actions.setUserProfile({ relationshipStatusCode: '' }));

const sentCodes = async () =>
  ((await app.sentTo(update)) as { clientUserRequest: { relationshipStatusCode: string } }[]).map(
    ({ clientUserRequest }) => clientUserRequest.relationshipStatusCode,
  );

test.each<[string, ProfileStepParams, string, string[]]>([
  ['a sign-up', inSignUp('SignUpGenderContainer'), 'Next', ['Next']],
  ['a more-info run', inMoreInfo('MoreInfoRelationship'), 'Next', ['Next', 'Save and exit']],
  ['the end of it', inMoreInfo('AltTherapy'), 'Finish', ['Finish']],
  ['a complete-profile run', { completeProfileIndex: 1, screens }, 'Next', ['Next']],
  ['the end of it', { completeProfileIndex: 2, screens }, 'Finish', ['Finish']],
  ['the profile editor', { editProfile: true }, 'Done', []],
])('the buttons in %s', (_, params, header, page) => {
  open({ MoreInfoRelationship }, params);
  const names = screen.getAllByRole('button').map(({ props }) => props.accessibilityLabel);
  expect(names).toEqual([header, ...page]);
});

test('a more-info run keeps its answers apart until the back end has them', async () => {
  const alert = jest.spyOn(Alert, 'alert');
  jest.spyOn(console, 'error').mockImplementation();
  jest.spyOn(console, 'warn').mockImplementation();
  open({ MoreInfoRelationship }, inMoreInfo('MoreInfoRelationship'), ['MoreInfoChildren']);
  press('Next');
  await arriveAt('MoreInfoChildren');
  expect(member().relationshipStatusCode).toBe('');
  expect(app.store.getState().util.moreInfo).toEqual(answer);
  screen.unmount();

  open({ MoreInfoRelationship }, inMoreInfo('MoreInfoRelationship'));
  await order({ path: update, status: 500, body: { message: 'Out for tea' } });
  press('Save and exit');
  press('Save and exit');
  await waitFor(() => expect(alert).toHaveBeenCalledTimes(1));
  expect(alert.mock.calls[0]?.slice(0, 2)).toEqual([
    'There was a problem saving your profile.',
    'Please try again',
  ]);
  alert.mock.calls[0]?.[2]?.[0]?.onPress?.();
  expect(app.store.getState().util.moreInfo).toEqual(answer);

  press('Save and exit');
  await arriveAt('YourProfileModal');
  expect(await sentCodes()).toEqual(['vdr-single', 'vdr-single']);
  expect(app.store.getState().util.moreInfo).toEqual({});
  expect(member().relationshipStatusCode).toBe('vdr-single');
});

test('a complete-profile run sends each answer before the next question', async () => {
  const before = (await sentCodes()).length;
  const params = { completeProfileIndex: 1, screens };
  open({ MoreInfoRelationship }, params, ['SignUpDiagnosedDateContainer']);
  press('Next', 'header');
  await arriveAt('SignUpDiagnosedDateContainer');
  expect((await sentCodes()).slice(before)).toEqual(['vdr-single']);
});

test('the profile editor shows the answer, and the record holds it once that is saved', async () => {
  const before = (await sentCodes()).length;
  open({ MoreInfoRelationship }, { editProfile: true });
  press('Done');
  await arriveAt('YourProfileModal');
  expect(editedProfile().relationshipStatusCode).toBe('vdr-single');
  expect(member().relationshipStatusCode).toBe('');
  expect(await sentCodes()).toHaveLength(before);

  await saveEditedProfile();
  expect(member().relationshipStatusCode).toBe('vdr-single');
  expect((await sentCodes()).slice(before)).toEqual(['vdr-single']);
});

test('an answer that couldn’t be saved at once doesn’t go out with another change', async () => {
  const alert = jest.spyOn(Alert, 'alert').mockClear();
  open({ MoreInfoRelationship }, { editProfile: true, saveOnClose: true });
  await order({ path: update, status: 500, body: {} });
  press('Done');
  await waitFor(() => expect(alert).toHaveBeenCalledTimes(1));
  alert.mock.calls[0]?.[2]?.[0]?.onPress?.();
  expect(editedProfile().relationshipStatusCode).toBe('');
});

test('what is missing is said to whoever wants to go on', () => {
  const Asking = () => (
    <QuestionPage title="" heading="" answer={{}} missing="Please select an option">
      {null}
    </QuestionPage>
  );
  open({ MoreInfoRelationship: Asking }, inSignUp('SignUpGenderContainer'));
  expect(screen.queryByText('Please select an option')).toBeNull();
  expect(screen.getAllByRole('button', { name: 'Next' })[0]).toBeDisabled();
  fireEvent.press(screen.getAllByRole('button', { name: 'Next' })[1]!);
  expect(screen.getByText('Please select an option')).toBeOnTheScreen();
});

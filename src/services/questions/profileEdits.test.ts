import { missingQuestions } from '@/lib/moreInfoProgress';
import { push } from '@/platform/push';
import { actions, appStore, member, setAppStore } from '@/services/session/appStore';
import { startTestApp, type TestApp } from '@/store/testApp';
import { answersSoFar, editedProfile, editProfile, keepAnswer } from './profileEdits';
import { saveEditedProfile, saveProgress } from './saveAnswers';

const update = '/core/shared/updateUserProfile';
const single = { relationshipStatusCode: 'vdr-single', relationshipStatus: 'Single' };
const married = { relationshipStatusCode: 'vdr-married', relationshipStatus: 'Married' };

let app: TestApp;
beforeEach(async () => {
  app = await startTestApp();
  setAppStore(app.store);
  jest.spyOn(push, 'getToken').mockResolvedValue(null);
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(console, 'error').mockImplementation();
  await app.signIn();
});
afterEach(() => app.stop());

const edits = () => appStore().getState().util.profileEdits;
const sentRequests = async () =>
  (await app.sentTo(update)).map(
    (body) => (body as { clientUserRequest: Record<string, unknown> }).clientUserRequest,
  );

test('a save keeps what has happened to the record meanwhile, and what is still being typed', async () => {
  await editProfile({ aboutMe: 'I sail.' });
  await actions().fetchMyProfile();
  expect(editedProfile().aboutMe).toBe('I sail.');

  await app.answerOnce(update, { delay: 200 });
  const saved = saveEditedProfile();
  await actions().setUserProfile({ streamToken: 'renewed' });
  await actions().setUserSetting('showLocation', true);
  await editProfile({ firstName: 'Zoe' });
  await saved;
  expect(member()).toMatchObject({ aboutMe: 'I sail.', streamToken: 'renewed' });
  expect(member().settings.showLocation).toBe(true);
  expect(edits()).toEqual({ firstName: 'Zoe' });

  await actions().fetchMyProfile();
  expect(member().aboutMe).toBe('I sail.');
});

test('after a save that failed all is as it was', async () => {
  const { aboutMe } = member();
  await editProfile({ aboutMe: 'I sail.' });
  await app.answerOnce(update, { status: 500, body: {} });
  await expect(saveEditedProfile()).rejects.toBeDefined();
  expect([member().aboutMe, editedProfile().aboutMe]).toEqual([aboutMe, 'I sail.']);
  await saveEditedProfile();
  expect([member().aboutMe, edits()]).toEqual(['I sail.', {}]);
});

test('somebody who left during a save leaves nothing to the next member', async () => {
  await editProfile({ aboutMe: 'I sail.' });
  await app.answerOnce(update, { delay: 200, status: 500, body: {} });
  const saved = saveEditedProfile();
  appStore().dispatch({ type: 'USER_LOGOUT' });
  expect(await saved).toBe(false);
  expect([member().aboutMe, edits()]).toEqual([null, undefined]);
});

test('the newest answer counts, whether the editor or a run of questions holds it', async () => {
  await keepAnswer('moreInfo', single);
  await keepAnswer('edit', married);
  expect(answersSoFar('moreInfo')).toMatchObject(married);
  await keepAnswer('moreInfo', single);
  expect(answersSoFar('moreInfo')).toMatchObject(single);
  await saveProgress();
  await saveEditedProfile();
  expect((await sentRequests()).map((request) => request.relationshipStatusCode)).toEqual([
    'vdr-single',
    'vdr-single',
  ]);
});

test('a save undoes neither a later one nor what was changed on another device', async () => {
  const { profile } = app.sandbox.world.members.demo!;
  profile.photos = [];
  await editProfile({ aboutMe: 'I sail.' });
  await app.answerOnce(update, { delay: 300 });
  const former = saveEditedProfile();
  await editProfile({ ...single, aboutMe: 'I row.' });
  await Promise.all([former, saveEditedProfile()]);
  expect(app.sandbox.world.members.demo?.profile).toMatchObject({
    aboutMe: 'I row.',
    photos: [],
    answers: { relationshipStatuses: ['vdr-single'] },
  });

  const before = (await sentRequests()).length;
  await editProfile({ aboutMe: 'I swim.' });
  await app.answerOnce('/core/native/getMyUserInfo', { status: 500, body: {} });
  await expect(saveEditedProfile()).rejects.toBeDefined();
  expect([editedProfile().aboutMe, (await sentRequests()).length]).toEqual(['I swim.', before]);
});

test('who has told no place lives nowhere after another answer, and is still asked', async () => {
  const nowhere = { town: '', state: '', countryCode: '', zipCode: '' };
  const { profile } = app.sandbox.world.members.demo!;
  profile.place = nowhere;
  await editProfile({ aboutMe: 'I sail.' });
  await saveEditedProfile();
  expect(app.sandbox.world.members.demo?.profile.place).toEqual(nowhere);
  await actions().fetchMyProfile();
  expect(missingQuestions(member()).map(({ fieldKey }) => fieldKey)).toContain('location');
});

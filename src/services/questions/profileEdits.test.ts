/*
 * Checks that unsaved answers are kept until the back end has them, and that saving overwrites
 * nothing newer. Answers enter the store through editProfile or storeAnswer, and saveEditedProfile
 * or saveProgress sends them to a sandbox, whose records some tests also change directly, as
 * another device would. Delayed or failing responses leave a gap for further edits, a second save
 * or a sign-out.
 */
import { missingQuestions } from '@/lib/moreInfoProgress';
import { push } from '@/platform/push';
import { actions, appStore, member, setAppStore } from '@/services/session/appStore';
import { startTestApp, type TestApp } from '@/store/testApp';
import { getLatestAnswers, getEditedProfile, editProfile, storeAnswer } from './profileEdits';
import { saveEditedProfile, saveProgress } from './saveAnswers';

const update = '/core/shared/updateUserProfile';
const single = { relationshipStatusCode: 'vdr-single', relationshipStatus: 'Single' };
const married = { relationshipStatusCode: 'vdr-married', relationshipStatus: 'Married' };

let app: TestApp;
beforeEach(async () => {
  app = await startTestApp();
  // Points member(), actions() and appStore() at this test's app instead of the store of an
  // earlier one.
  setAppStore(app.store);
  jest.spyOn(push, 'getToken').mockResolvedValue(null);
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(console, 'error').mockImplementation();
  await app.signIn();
  // The device's storage may contain answers of the previous test.
  const { profileEdits, moreInfo } = appStore().getState().util;
  await actions().forgetEdits({ ...profileEdits, ...moreInfo });
});
afterEach(() => app.stop());

/**
 * Reads the bare edits without the record: {} after a successful save, undefined after signing
 * out.
 */
const getEdits = () => appStore().getState().util.profileEdits;
const sentRequests = async () =>
  (await app.getRequestBodies(update)).map(
    (body) => (body as { clientUserRequest: Record<string, unknown> }).clientUserRequest,
  );

test('saving keeps other changes of the profile, and edits that are made meanwhile', async () => {
  await editProfile({ aboutMe: 'I sail.' });
  await actions().fetchMyProfile();
  expect(getEditedProfile().aboutMe).toBe('I sail.');

  await app.mockResponseOnce(update, { delay: 200 });
  // Not awaited, so the changes below happen while the delayed response is still pending.
  const saved = saveEditedProfile();
  await actions().setUserProfile({ streamToken: 'renewed' });
  await actions().setUserSetting('showLocation', true);
  await editProfile({ firstName: 'Zoe' });
  await saved;
  expect(member()).toMatchObject({ aboutMe: 'I sail.', streamToken: 'renewed' });
  expect(member().settings.showLocation).toBe(true);
  // The saved text has left the edits, but the name entered during the save stays for the next
  // one.
  expect(getEdits()).toEqual({ firstName: 'Zoe' });

  await actions().fetchMyProfile();
  expect(member().aboutMe).toBe('I sail.');
});

test('keeps the edits if saving fails', async () => {
  const { aboutMe } = member();
  await editProfile({ aboutMe: 'I sail.' });
  await app.mockResponseOnce(update, { status: 500, body: {} });
  await expect(saveEditedProfile()).rejects.toBeDefined();
  expect([member().aboutMe, getEditedProfile().aboutMe]).toEqual([aboutMe, 'I sail.']);
  await saveEditedProfile();
  expect([member().aboutMe, getEdits()]).toEqual(['I sail.', {}]);
});

test('signing out while saving leaves no data for the next member', async () => {
  await editProfile({ aboutMe: 'I sail.' });
  await app.mockResponseOnce(update, { delay: 200, status: 500, body: {} });
  const saved = saveEditedProfile();
  appStore().dispatch({ type: 'USER_LOGOUT' });
  // The response is a 500, yet the promise resolves to false instead of rejecting once the session
  // has ended.
  expect(await saved).toBe(false);
  expect([member().aboutMe, getEdits()]).toEqual([null, undefined]);
});

test('uses the latest answer, whether it comes from the editor or from other questions', async () => {
  await storeAnswer('moreInfo', single);
  await storeAnswer('edit', married);
  // getLatestAnswers spreads moreInfo last, so the married answer can win here only if the edit
  // has removed the older moreInfo answer.
  expect(getLatestAnswers('moreInfo')).toMatchObject(married);
  await storeAnswer('moreInfo', single);
  expect(getLatestAnswers('moreInfo')).toMatchObject(single);
  await saveProgress();
  await saveEditedProfile();
  // There is one request per save, and the replaced vdr-married is in neither.
  expect((await sentRequests()).map((request) => request.relationshipStatusCode)).toEqual([
    'vdr-single',
    'vdr-single',
  ]);
});

test('saving overwrites neither later edits nor changes from another device', async () => {
  const { profile } = app.sandbox.world.members.demo!;
  // Changes the back end alone, so a save built from the app's older record could bring old photos
  // back.
  profile.photos = [];
  await editProfile({ aboutMe: 'I sail.' });
  await app.mockResponseOnce(update, { delay: 300 });
  const firstSave = saveEditedProfile();
  // The first save is still waiting here, so these edits are left to the second one, whose text
  // has to be the one that remains.
  await editProfile({ ...single, aboutMe: 'I row.' });
  await Promise.all([firstSave, saveEditedProfile()]);
  expect(app.sandbox.world.members.demo?.profile).toMatchObject({
    aboutMe: 'I row.',
    photos: [],
    answers: { relationshipStatuses: ['vdr-single'] },
  });

  // A save loads the member's record before it sends an update. If that fails, the save rejects,
  // the number of updates stays the same and the edit is kept.
  const before = (await sentRequests()).length;
  await editProfile({ aboutMe: 'I swim.' });
  await app.mockResponseOnce('/core/native/getMyUserInfo', { status: 500, body: {} });
  await expect(saveEditedProfile()).rejects.toBeDefined();
  expect([getEditedProfile().aboutMe, (await sentRequests()).length]).toEqual(['I swim.', before]);
});

test.each([
  ['moreInfo', saveProgress],
  ['edit', saveEditedProfile],
] as const)('an unchanged answer overwrites no newer one (%s)', async (questionnaire, save) => {
  const { answers } = app.sandbox.world.members.demo!.profile;
  // These values are already in the record, so storeAnswer ignores them and the save leaves the
  // newer status alone.
  const { relationshipStatusCode, relationshipStatus } = member();
  await storeAnswer(questionnaire, { relationshipStatusCode, relationshipStatus });
  await storeAnswer(questionnaire, { aboutMe: 'I sail.' });
  answers.relationshipStatuses = ['vdr-single'];
  await save();
  expect(app.sandbox.world.members.demo?.profile).toMatchObject({
    aboutMe: 'I sail.',
    answers: { relationshipStatuses: ['vdr-single'] },
  });
});

test('saving another answer adds no location, so it is still a missing question', async () => {
  const noPlace = { town: '', state: '', countryCode: '', zipCode: '' };
  const { profile } = app.sandbox.world.members.demo!;
  profile.place = noPlace;
  await editProfile({ aboutMe: 'I sail.' });
  await saveEditedProfile();
  expect(app.sandbox.world.members.demo?.profile.place).toEqual(noPlace);
  await actions().fetchMyProfile();
  // missingQuestions looks at the app's own record, hence the reload before it.
  expect(missingQuestions(member()).map(({ fieldKey }) => fieldKey)).toContain('location');
});

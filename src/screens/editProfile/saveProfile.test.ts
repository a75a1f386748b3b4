/*
 * Runs `saveProfile` against a test app with a sandboxed back end, started anew for each test and
 * stopped afterwards.
 */
import { push } from '@/platform/push';
import { editProfile } from '@/services/questions/profileEdits';
import { setAppStore } from '@/services/session/appStore';
import { startTestApp, type TestApp } from '@/store/testApp';
import { saveProfile } from './saveProfile';

let app: TestApp;
beforeEach(async () => {
  jest.spyOn(push, 'getToken').mockResolvedValue(null);
  app = await startTestApp();
  setAppStore(app.store);
});
afterEach(() => app.stop());

test('doesn’t overwrite a location that was changed on another device', async () => {
  const { profile } = app.sandbox.world.members.demo!;
  const currentPlace = { ...profile.place };
  // The member signs in with Portugal as the country, so the store holds a place abroad.
  profile.place = { town: '', state: '', countryCode: 'PT', zipCode: '' };
  await app.signIn();
  // Changing the place after signing in leaves the store outdated. If `saveProfile` checked the
  // stored country instead of an edited one, it would clear the location and zip code.
  profile.place = currentPlace;
  await editProfile({ aboutMe: 'I sail.' });
  await expect(saveProfile()).resolves.toBe(true);
  expect(app.sandbox.world.members.demo?.profile).toMatchObject({
    aboutMe: 'I sail.',
    place: currentPlace,
  });
});

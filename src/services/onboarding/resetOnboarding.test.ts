/*
 * Fills the store with leftovers of a half-finished sign-up and expects one reset to restore the
 * initial state around the kept fields.
 */
import { actions, member, setAppStore } from '@/services/session/appStore';
import { createAppStore } from '@/store';
import { initialState } from '@/store/user/initialState';
import { resetOnboarding } from './resetOnboarding';

test('resets everything from an earlier attempt except option lists and device ids', () => {
  setAppStore(createAppStore().store);
  const lists = { ...initialState.auth, topicOptions: [{ code: 'a', text: 'A' }] };
  void actions().setUserProfile({
    auth: lists,
    deviceUuid: 'phone',
    phoneNumber: '2065550143',
    password: 'Secret#1',
    phoneNumberVerificationCode: '123456',
    coreTokenData: { accessToken: 'halfway', accessTokenExpirationTime: 1 },
  });
  resetOnboarding();
  // The reset passes undefined for fields that `initialState` lacks, and `toEqual` treats those as
  // absent.
  expect(member()).toEqual({ ...initialState, auth: lists, deviceUuid: 'phone' });
});

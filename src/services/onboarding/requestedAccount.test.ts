/*
 * Checks that answers given after an account request are kept with it only while the store's email
 * matches the requested one. The request lives in a module variable, so it outlasts
 * `resetOnboarding`, which resets fields of the store.
 */
import { storeAnswer } from '@/services/questions/profileEdits';
import { actions, setAppStore } from '@/services/session/appStore';
import { createAppStore } from '@/store';
import { resetOnboarding } from './resetOnboarding';
import { setRequestedAccount, getRequestedAccount } from './requestedAccount';

test('stores changes for an unconfirmed account only if they come from the same email address', async () => {
  setAppStore(createAppStore().store);
  await actions().setUserProfile({ email: 'wren@example.com' });
  setRequestedAccount(false);
  await storeAnswer('onboarding', { displayName: 'Sea Wren' });

  resetOnboarding();
  await actions().setUserProfile({ email: 'lark@example.com' });
  await storeAnswer('onboarding', { displayName: 'Sea Lark', yearDiagnosed: '2020' });
  expect(getRequestedAccount()).toBeUndefined();

  resetOnboarding();
  // The capital W must still match, since both addresses are normalized before the comparison.
  await actions().setUserProfile({ email: 'Wren@example.com' });
  expect(getRequestedAccount()?.changes).toEqual({ displayName: 'Sea Wren' });
});

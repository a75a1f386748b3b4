/*
 * Takes one store through three sign-ups, as wren, lark and Wren, and expects later answers to
 * count only for the person who asked for the account.
 */
import { keepAnswer } from '@/services/questions/profileEdits';
import { actions, setAppStore } from '@/services/session/appStore';
import { createAppStore } from '@/store';
import { startAfresh } from './startAfresh';
import { setUnconfirmedAccount, unheardAccount } from './unheardAccount';

test('stores changes for an unconfirmed account only if they come from the same email address', async () => {
  setAppStore(createAppStore().store);
  await actions().setUserProfile({ email: 'wren@example.com' });
  setUnconfirmedAccount(false);
  await keepAnswer('onboarding', { displayName: 'Sea Wren' });

  startAfresh();
  await actions().setUserProfile({ email: 'lark@example.com' });
  await keepAnswer('onboarding', { displayName: 'Sea Lark', yearDiagnosed: '2020' });
  expect(unheardAccount()).toBeUndefined();

  startAfresh();
  await actions().setUserProfile({ email: 'Wren@example.com' });
  // If Lark's answers had been merged, `yearDiagnosed` would appear here and the name would be
  // hers.
  expect(unheardAccount()?.changes).toEqual({ displayName: 'Sea Wren' });
});

import { keepAnswer } from '@/services/questions/profileEdits';
import { actions, setAppStore } from '@/services/session/appStore';
import { createAppStore } from '@/store';
import { startAfresh } from './startAfresh';
import { expectAccount, unheardAccount } from './unheardAccount';

test('an account whose making was never heard of gets the answers of its own member alone', async () => {
  setAppStore(createAppStore().store);
  await actions().setUserProfile({ email: 'wren@example.com' });
  expectAccount(false);
  await keepAnswer('onboarding', { displayName: 'Sea Wren' });

  startAfresh();
  await actions().setUserProfile({ email: 'lark@example.com' });
  await keepAnswer('onboarding', { displayName: 'Sea Lark', yearDiagnosed: '2020' });
  expect(unheardAccount()).toBeUndefined();

  startAfresh();
  await actions().setUserProfile({ email: 'Wren@example.com' });
  expect(unheardAccount()?.changes).toEqual({ displayName: 'Sea Wren' });
});

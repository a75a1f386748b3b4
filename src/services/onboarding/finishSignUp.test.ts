/*
 * Covers a sign-up whose earlier request may have created the account without the app learning of
 * it. The sign-in and the creation are made to fail in chosen ways, to see whether the app may
 * create an account or has to keep the possibility open.
 */
import { AccountHelper } from '@/services/session/AccountHelper';
import { actions, setAppStore } from '@/services/session/appStore';
import { QVAuth } from '@/services/session/QVAuth';
import { createAppStore } from '@/store';
import { AttemptCancelledError } from '@/store/signInAttempt';
import { finishSignUp, signInIfAccountExists } from './finishSignUp';
import { getRequestedAccount, setRequestedAccount } from './requestedAccount';

jest.mock('./showFailure', () => ({ showFailure: jest.fn() }));

test.each([
  ['the account is unknown', { status: 404 }, false],
  ['the member is unknown', { code: 'NON_EXISTENT_USER', status: 401 }, false],
  ['the password is refused', { status: 400 }, false],
  ['the response is lost', { message: 'Network Error' }, true],
  ['the service is down', { status: 500 }, true],
  ['the page was left', new AttemptCancelledError(), true],
])('creates the account again only if it can’t exist yet: %s', async (_, failure, mayExist) => {
  setAppStore(createAppStore().store);
  await actions().setUserProfile({ email: 'wren@example.com' });
  // Records an earlier request made with a password. Without it, `signInIfAccountExists` would
  // return before trying to sign in.
  setRequestedAccount(false);
  jest.spyOn(QVAuth, 'signInWithEmail').mockRejectedValue(failure);
  // Resolving lets `finishSignUp` go on to create the account; rejecting stops it, because a
  // second account might result.
  const isUnclear = await signInIfAccountExists().then(
    () => false,
    () => true,
  );
  expect(isUnclear).toBe(mayExist);
});

test('signs in with the next attempt if the account exists, but the service didn’t know it at first', async () => {
  setAppStore(createAppStore().store);
  await actions().setUserProfile({ email: 'wren@example.com' });
  setRequestedAccount(false);
  jest.spyOn(QVAuth, 'signInWithEmail').mockRejectedValue({ status: 404 });
  jest.spyOn(AccountHelper, 'createUser').mockRejectedValue({ status: 409 });
  expect(await finishSignUp()).toBe(false);
  // The next call tries to sign in only while this record exists, so the failed creation must not
  // lose it.
  expect(getRequestedAccount()).toBeDefined();
});

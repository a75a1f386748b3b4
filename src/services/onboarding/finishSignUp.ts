import { getErrorCode, mayHaveSucceeded, getErrorTitle } from '@/lib/failures';
import { retryOnce } from '@/lib/lostResponses';
import { isPasskeyProcessCancelled } from '@/platform/passkeys';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { goTo } from '@/services/navigation/goTo';
import { AccountHelper } from '@/services/session/AccountHelper';
import { actions, member } from '@/services/session/appStore';
import { QVAuth } from '@/services/session/QVAuth';
import { AttemptCancelledError } from '@/store/signInAttempt';
import { askForSecondFactor } from './askForSecondFactor';
import { finishSignIn } from './finishSignIn';
import { showFailure } from './showFailure';
import {
  setRequestedAccount,
  clearRequestedAccount,
  getRequestedAccount,
} from './requestedAccount';

/** Repeats the phone verification, which has expired at the back end. The sign-up continues after that. */
const verifyAgain = () => goTo('PhoneVerificationCodeInputModal', { modal: true });

/**
 * Signs in to the account that an earlier attempt may have created although its response was lost. Returns whether the member
 * is signed in, or undefined if there is no such account.
 */
export async function signInIfAccountExists(): Promise<boolean | undefined> {
  const account = getRequestedAccount();
  if (!account) return undefined;
  const { email, password = '' } = member();
  const { withPasskey, changes } = account;
  try {
    const response = withPasskey
      ? await QVAuth.signInWithPasskey(email)
      : await QVAuth.signInWithEmail(email, password);
    await actions().setUserProfile(changes); // newer than the answers in the response
    if (!withPasskey) return await askForSecondFactor(response, email);
    finishSignIn();
    return true;
  } catch (failure) {
    if (isPasskeyProcessCancelled(failure)) return false;
    if (!mayHaveSucceeded(failure) && !(failure instanceof AttemptCancelledError)) return undefined;
    throw failure;
  }
}

async function createAccount(withPasskey: boolean): Promise<boolean> {
  const previousRequest = getRequestedAccount();
  setRequestedAccount(withPasskey);
  try {
    await AccountHelper.createUser();
  } catch (failure) {
    if (!mayHaveSucceeded(failure) && !(failure instanceof AttemptCancelledError))
      clearRequestedAccount(previousRequest);
    throw failure;
  }
  clearRequestedAccount();
  actions().setUserLoggedIn();
  void AccountHelper.onPressConnect(); // connects the chat
  return true;
}

/**
 * Creates the account and signs the new member in. Returns false after an error, which it shows, or if another step follows.
 * A second call continues where the first one ended.
 */
export async function finishSignUp({ withPasskey = false } = {}): Promise<boolean> {
  try {
    return await retryOnce(
      async () => (await signInIfAccountExists()) ?? createAccount(withPasskey),
    );
  } catch (failure) {
    const isVerificationExpired =
      getErrorCode(failure) === constants.API_CODE_INVALID_ACCOUNT_CREATION_TOKEN;
    showFailure(getErrorTitle(failure) || strings.errors.createProfile, failure, {
      onPress: isVerificationExpired ? verifyAgain : undefined,
    });
    return false;
  }
}

import { codeOf, isUncertain, kindOf, titleOf } from '@/lib/failures';
import { isPasskeyProcessCancelled } from '@/platform/passkeys';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { goTo } from '@/services/navigation/goTo';
import { AccountHelper } from '@/services/session/AccountHelper';
import { actions, member } from '@/services/session/appStore';
import { QVAuth } from '@/services/session/QVAuth';
import { AttemptOver } from '@/store/attempt';
import { askForSecondFactor } from './askForSecondFactor';
import { finishSignIn } from './finishSignIn';
import { showFailure } from './showFailure';

/** The back end wants the phone number proven anew. With that the sign-up goes on from there. */
const verifyAgain = () => goTo('PhoneVerificationCodeInputModal', { modal: true });

/** Whose account was asked for without an answer: it may be there. */
let asked = '';

/** Whether the last try has made the account for all anybody knows. */
export const mayHaveAccount = (): boolean => asked !== '' && asked === member().email;

/** Signs in to the account that may be there. Nothing when there is none. */
async function enterAccount(withPasskey: boolean): Promise<boolean | undefined> {
  const { email, password = '' } = member();
  try {
    if (!withPasskey)
      return askForSecondFactor(await QVAuth.signInWithEmail(email, password), email);
    await QVAuth.signInWithPasskey(email);
    finishSignIn();
    return true;
  } catch (failure) {
    if (isPasskeyProcessCancelled(failure)) return false;
    if (kindOf(failure) === 'refused' && !(failure instanceof AttemptOver)) return undefined;
    throw failure;
  }
}

/** The same for the account that the last try may have made. */
export const enterOwnAccount = async (withPasskey = false): Promise<boolean | undefined> =>
  mayHaveAccount() ? enterAccount(withPasskey) : undefined;

/**
 * Makes the account and lets the new member in. False when that failed or there is another step: the person has been told
 * why, and a second call takes up where the first one ended.
 */
export async function finishSignUp({ withPasskey = false } = {}): Promise<boolean> {
  try {
    const isIn = await enterOwnAccount(withPasskey);
    if (isIn !== undefined) return isIn;
    asked = member().email;
    await AccountHelper.createUser();
  } catch (failure) {
    if (!isUncertain(failure) && !(failure instanceof AttemptOver)) asked = '';
    const isProofGone = codeOf(failure) === constants.API_CODE_INVALID_ACCOUNT_CREATION_TOKEN;
    showFailure(titleOf(failure) || strings.errors.createProfile, failure, {
      onPress: isProofGone ? verifyAgain : undefined,
    });
    return false;
  }
  asked = '';
  actions().setUserLoggedIn();
  void AccountHelper.onPressConnect();
  return true;
}

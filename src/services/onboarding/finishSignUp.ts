import { codeOf, isUncertain, kindOf, titleOf } from '@/lib/failures';
import { askTwice } from '@/lib/lostAnswers';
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
import { expectAccount, forgetUnheardAccount, unheardAccount } from './unheardAccount';

/** The back end wants the phone number proven anew. With that the sign-up goes on from there. */
const verifyAgain = () => goTo('PhoneVerificationCodeInputModal', { modal: true });

/**
 * Signs in to the account that an earlier try may have made. Answers whether the member is in, and nothing when there is no
 * such account.
 */
export async function enterOwnAccount(): Promise<boolean | undefined> {
  const account = unheardAccount();
  if (!account) return undefined;
  const { email, password = '' } = member();
  const { withPasskey, changes } = account;
  try {
    const reply = withPasskey
      ? await QVAuth.signInWithPasskey(email)
      : await QVAuth.signInWithEmail(email, password);
    await actions().setUserProfile(changes); // the reply has the answers of then
    if (!withPasskey) return await askForSecondFactor(reply, email);
    finishSignIn();
    return true;
  } catch (failure) {
    if (isPasskeyProcessCancelled(failure)) return false;
    if (kindOf(failure) === 'refused' && !(failure instanceof AttemptOver)) return undefined;
    throw failure;
  }
}

async function createAccount(withPasskey: boolean): Promise<boolean> {
  expectAccount(withPasskey);
  try {
    await AccountHelper.createUser();
  } catch (failure) {
    if (!isUncertain(failure) && !(failure instanceof AttemptOver)) forgetUnheardAccount();
    throw failure;
  }
  forgetUnheardAccount();
  actions().setUserLoggedIn();
  void AccountHelper.onPressConnect();
  return true;
}

/**
 * Makes the account and lets the new member in. False when that failed or there is another step: the person has been told
 * why, and a second call takes up where the first one ended.
 */
export async function finishSignUp({ withPasskey = false } = {}): Promise<boolean> {
  try {
    return await askTwice(async () => (await enterOwnAccount()) ?? createAccount(withPasskey));
  } catch (failure) {
    const isProofGone = codeOf(failure) === constants.API_CODE_INVALID_ACCOUNT_CREATION_TOKEN;
    showFailure(titleOf(failure) || strings.errors.createProfile, failure, {
      onPress: isProofGone ? verifyAgain : undefined,
    });
    return false;
  }
}

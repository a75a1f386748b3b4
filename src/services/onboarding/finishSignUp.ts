import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { goTo } from '@/services/navigation/goTo';
import { AccountHelper } from '@/services/session/AccountHelper';
import { actions } from '@/services/session/appStore';
import { hasAccount } from './hasAccount';
import { detailsOf, showFailure } from './showFailure';

/** The back end wants the phone number proven anew. With that the sign-up goes on from there. */
const verifyAgain = () => goTo('PhoneVerificationCodeInputModal', { modal: true });

/**
 * Makes the account and lets the new member in. False when either failed: the person has been told why, and a second
 * call takes up where the first one ended.
 */
export async function finishSignUp(): Promise<boolean> {
  if (!hasAccount()) {
    try {
      await AccountHelper.createUser();
    } catch (failure) {
      const { title, code } = detailsOf(failure);
      const isProofGone = code === constants.API_CODE_INVALID_ACCOUNT_CREATION_TOKEN;
      showFailure(title || strings.errors.createProfile, failure, {
        onPress: isProofGone ? verifyAgain : undefined,
      });
      return false;
    }
  }
  actions().setUserLoggedIn();
  void AccountHelper.onPressConnect();
  return true;
}

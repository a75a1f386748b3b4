import { isPasskeyProcessCancelled } from '@/platform/passkeys';
import { strings } from '@/resources/strings';
import { detailsOf, isServiceDown, showFailure } from '@/services/onboarding/showFailure';

const ACCOUNT_DELETED = 1100;

/** Says why nobody was signed in. Whoever closed the passkey dialog knows it already. */
export function showSignInFailure(failure: unknown): false {
  const { dontWorry, login, loginUserDeleted } = strings.errors;
  if (detailsOf(failure).code === ACCOUNT_DELETED) showFailure(loginUserDeleted, failure);
  else if (isServiceDown(failure)) showFailure(dontWorry, failure);
  else if (!isPasskeyProcessCancelled(failure)) showFailure(login, failure);
  return false;
}

import { codeOf, kindOf } from '@/lib/failures';
import { isPasskeyProcessCancelled } from '@/platform/passkeys';
import { strings } from '@/resources/strings';
import { showFailure } from '@/services/onboarding/showFailure';

const ACCOUNT_DELETED = 1100;

/** Says why nobody was signed in. Whoever closed the passkey dialog knows it already. */
export function showSignInFailure(failure: unknown): void {
  const { dontWorry, login, loginUserDeleted } = strings.errors;
  if (isPasskeyProcessCancelled(failure)) return;
  const isDown = kindOf(failure) === 'serviceDown';
  const title = codeOf(failure) === ACCOUNT_DELETED ? loginUserDeleted : isDown ? dontWorry : login;
  showFailure(title, failure);
}

import { codeOf, kindOf } from '@/lib/failures';
import { isPasskeyProcessCancelled } from '@/platform/passkeys';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import { openFAQ } from '@/services/links/openFAQ';
import { showFailure } from '@/services/onboarding/showFailure';
import { PasskeyElsewhere } from './signIn';

const ACCOUNT_DELETED = 1100;

const help = {
  text: strings.labels.helpAndSupport,
  onPress: () => openFAQ(analyticsEvents.SIGN_IN_SCREEN, 'WebBrowser'),
};

/** Says why nobody was signed in. Whoever closed the passkey dialog knows it already. */
export function showSignInFailure(failure: unknown): void {
  const { dontWorry, login, loginUserDeleted } = strings.errors;
  if (isPasskeyProcessCancelled(failure)) return;
  const isDown = kindOf(failure) === 'serviceDown';
  const title = codeOf(failure) === ACCOUNT_DELETED ? loginUserDeleted : isDown ? dontWorry : login;
  showFailure(title, failure, { choice: failure instanceof PasskeyElsewhere ? help : undefined });
}

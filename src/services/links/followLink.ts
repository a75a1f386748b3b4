import type { AppEvent } from '@/platform/eventBus';
import { navigateOnceSignedIn } from '@/services/navigation/goTo';
import { member } from '@/services/session/appStore';
import { linkTargets } from './linkTargets';

/**
 * Opens the screen for a link, after sign-in if nobody is signed in. Does nothing if there is no such screen: some links only exist
 * to emit an `APP_EVENT`, which `QVDeepLinks` does.
 */
export function followLink({ link = '', payload, from }: AppEvent): void {
  // Cut off tracking parameters. A "?" alone may belong to a name.
  const [target = '', ...parts] = link.replace(/\?[\w-]+=.*/, '').split('/');
  const openTarget = linkTargets[target];
  if (!openTarget) return;
  const navigate = () => openTarget({ parts, payload, from: from as string | undefined });
  if (member().isLoggedIn) navigate();
  else navigateOnceSignedIn(navigate);
}

import type { AppEvent } from '@/platform/eventBus';
import { goOnceSignedIn } from '@/services/navigation/goTo';
import { member } from '@/services/session/appStore';
import { linkTargets } from './linkTargets';

/** Goes where a link leads; later, when that is a member's place and nobody is signed in. Other links are only signals. */
export function followLink({ link = '', payload, from }: AppEvent): void {
  const [target = '', ...parts] = link.split('/');
  const lead = linkTargets[target];
  if (!lead) return;
  const go = () => lead({ parts, payload, from: from as string | undefined });
  if (member().isLoggedIn) go();
  else goOnceSignedIn(go);
}

import { codeOf, explain } from '@/lib/failures';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { appEvents } from '@/resources/appEvents';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVDeepLinks } from '@/services/links/QVDeepLinks';
import { editedProfile, editProfile } from '@/services/questions/profileEdits';
import { saveEditedProfile } from '@/services/questions/saveAnswers';
import { appStore, member } from '@/services/session/appStore';
import type { ProfileEdits } from '@/store';
import { ports } from '@/store/ports';
import { isAbroad } from './answerTexts';

/** The answers that are about to be replaced. */
function beforeEditing(): ProfileEdits {
  const edits = appStore().getState().util.profileEdits ?? {};
  const me = member();
  return Object.fromEntries(
    (Object.keys(edits) as (keyof ProfileEdits)[]).map((field) => [field, me[field]]),
  );
}

/** Others see the name in conversations, too, which the chat service keeps by itself. A new picture follows once it is read. */
function tellChat(picture = ''): void {
  ports.chat
    .updateCurrentUserInfo(member().displayName ?? '', picture)
    .catch((failure: unknown) => console.warn('The chat did not learn the new name', failure));
}

/** Sends what the editor shows. Answers whether it is saved; otherwise the member has been told, and all is as it was. */
export async function saveProfile(): Promise<boolean> {
  if (isAbroad(editedProfile())) await editProfile({ location: '', zipCode: '' });
  const former = member();
  const userBeforeEditing = beforeEditing();
  try {
    if (!(await saveEditedProfile())) return false;
  } catch (failure) {
    QVAnalytics.trackDisplayNameAnalytics({ code: codeOf(failure) });
    // As soon as the spinner has left.
    setTimeout(() => void QVAlerts.showAlert(strings.errors.editProfile, explain(failure)), 0);
    return false;
  }
  if (member().displayName !== former.displayName) tellChat(former.photos[0]);
  void QVAnalytics.trackUserProfileWithAnalytics(member());
  await QVDeepLinks.handleDeepLink({
    deeplink: appEvents.REFRESH_YOUR_PROFILE,
    payload: { userBeforeEditing },
  });
  return true;
}

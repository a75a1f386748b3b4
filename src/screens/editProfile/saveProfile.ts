import { codeOf, explain } from '@/lib/failures';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { appEvents } from '@/resources/appEvents';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVDeepLinks } from '@/services/links/QVDeepLinks';
import { isOnServer } from '@/services/questions/convertUser';
import { editProfile } from '@/services/questions/profileEdits';
import { saveEditedProfile } from '@/services/questions/saveAnswers';
import { appStore, member } from '@/services/session/appStore';
import type { ProfileEdits, UserState } from '@/store';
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

/**
 * Others see name and picture in conversations, too, which the chat service keeps by itself. A new picture follows once it is
 * read.
 */
function tellChat(former: UserState): void {
  const { displayName = '', photos } = member();
  const [formerPicture = ''] = former.photos;
  const [first = ''] = photos;
  const picture = !first || isOnServer(first) ? first : formerPicture;
  if (displayName === former.displayName && picture === formerPicture) return;
  ports.chat
    .updateCurrentUserInfo(displayName, picture)
    .catch((failure: unknown) => console.warn('The chat did not learn name and picture', failure));
}

/** Sends what the editor shows. Answers whether it is saved; otherwise the member has been told, and all is as it was. */
export async function saveProfile(): Promise<boolean> {
  // Only who has just moved there: the country that is known here may be an older one.
  const { countryCode = '' } = appStore().getState().util.profileEdits ?? {};
  if (isAbroad({ countryCode })) await editProfile({ location: '', zipCode: '' });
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
  tellChat(former);
  void QVAnalytics.trackUserProfileWithAnalytics(member());
  await QVDeepLinks.handleDeepLink({
    deeplink: appEvents.REFRESH_YOUR_PROFILE,
    payload: { userBeforeEditing },
  });
  return true;
}

import { getErrorCode, explainFailure } from '@/lib/failures';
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

/** Returns the saved answers that the edits will replace. */
function getPreviousAnswers(): ProfileEdits {
  const edits = appStore().getState().util.profileEdits ?? {};
  const user = member();
  return Object.fromEntries(
    (Object.keys(edits) as (keyof ProfileEdits)[]).map((field) => [field, user[field]]),
  );
}

/**
 * Updates the member's name and picture at the chat service, which stores them separately. A new picture has no URL until the back end
 * has stored it, so the chat keeps the previous one. `profileEffects` sends the new URL when the profile is reloaded.
 */
function updateChatUser(previousUser: UserState): void {
  const { displayName = '', photos } = member();
  const [previousPicture = ''] = previousUser.photos;
  const [firstPhoto = ''] = photos;
  const picture = !firstPhoto || isOnServer(firstPhoto) ? firstPhoto : previousPicture;
  if (displayName === previousUser.displayName && picture === previousPicture) return;
  ports.chat
    .updateCurrentUserInfo(displayName, picture)
    .catch((failure: unknown) =>
      console.warn('Name and picture weren’t updated in the chat', failure),
    );
}

/** Saves the edited profile. Shows errors itself, and returns false after one. The edits are then kept. */
export async function saveProfile(): Promise<boolean> {
  // A member who moves abroad no longer has a US location. Only check an edited country: the stored one may be outdated, because the
  // member may have changed it on another device.
  const { countryCode = '' } = appStore().getState().util.profileEdits ?? {};
  if (isAbroad({ countryCode })) await editProfile({ location: '', zipCode: '' });
  const previousUser = member();
  const userBeforeEditing = getPreviousAnswers();
  try {
    if (!(await saveEditedProfile())) return false;
  } catch (failure) {
    QVAnalytics.trackDisplayNameAnalytics({ code: getErrorCode(failure) });
    // Let the spinner disappear first.
    setTimeout(
      () => void QVAlerts.showAlert(strings.errors.editProfile, explainFailure(failure)),
      0,
    );
    return false;
  }
  updateChatUser(previousUser);
  void QVAnalytics.trackUserProfileWithAnalytics(member());
  // Reloads the member's own profile page, which then tracks which answers have changed.
  await QVDeepLinks.handleDeepLink({
    deeplink: appEvents.REFRESH_YOUR_PROFILE,
    payload: { userBeforeEditing },
  });
  return true;
}

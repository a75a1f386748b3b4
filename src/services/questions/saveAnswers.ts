import { retryOnce } from '@/lib/lostResponses';
import { isMoreInfoComplete } from '@/lib/moreInfoProgress';
import { notificationEventBus } from '@/platform/eventBus';
import { actions, appStore, member } from '@/services/session/appStore';
import type { ProfileEdits } from '@/store';
import { serializeWrites } from '@/store/serializeWrites';
import { currentSession } from '@/store/session';
import { convertUserToQuorvaneData } from './convertUser';

/**
 * Saves answers at the back end, together with the rest of the member's record. After that, they are in the local record and
 * no longer in the edits. If a request fails, rejects and changes nothing. Returns false if the session has ended.
 */
export async function saveAnswers(answers: ProfileEdits): Promise<boolean> {
  const session = currentSession();
  const isSessionOver = () => session !== currentSession();
  try {
    return await serializeWrites('profile', async () => {
      // The request contains the whole record. An outdated one would overwrite changes from another device.
      const record = await retryOnce(() => actions().fetchMyRecord());
      if (!record || isSessionOver()) return false;
      const request = await convertUserToQuorvaneData({ ...record, ...answers });
      if (isSessionOver()) return false;
      await actions().updateUserProfile(request);
      if (isSessionOver()) return false;
      await actions().setUserProfile(answers);
      await actions().forgetEdits(answers);
      actions().setShowMoreInfoButton(!isMoreInfoComplete(member()));
      return true;
    });
  } catch (failure) {
    if (isSessionOver()) return false;
    throw failure;
  }
}

/** Saves all edits of the profile editor. */
export async function saveEditedProfile(): Promise<boolean> {
  const isSaved = await saveAnswers(appStore().getState().util.profileEdits ?? {});
  // Drop unsaved answers from an abandoned questionnaire: the profile that was just saved is newer.
  if (isSaved) await actions().clearTemporaryMoreInfo();
  return isSaved;
}

/** Saves answers from a questionnaire, by default all that aren't saved yet. Then scrolls the profile screen to the top. */
export async function saveProgress(
  answers: ProfileEdits = appStore().getState().util.moreInfo ?? {},
): Promise<boolean> {
  if (!(await saveAnswers(answers))) return false;
  notificationEventBus.trigger('EVENT_PROFILE_SCREEN_SCROLL_TO_TOP');
  return true;
}

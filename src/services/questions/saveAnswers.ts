import { askTwice } from '@/lib/lostAnswers';
import { isMoreInfoComplete } from '@/lib/moreInfoProgress';
import { notificationEventBus } from '@/platform/eventBus';
import { actions, appStore, member } from '@/services/session/appStore';
import type { ProfileEdits } from '@/store';
import { inTurn } from '@/store/inTurn';
import { currentSession } from '@/store/session';
import { convertUserToQuorvaneData } from './convertUser';

/**
 * Sends the member's record with these answers over it. Once the back end has accepted, the record holds them; what was
 * changed meanwhile goes on waiting. Fails as the requests do, and then all stays as it was. False when the session has
 * ended: there is nobody left to tell.
 */
export async function saveAnswers(answers: ProfileEdits): Promise<boolean> {
  const session = currentSession();
  const isOver = () => session !== currentSession();
  try {
    return await inTurn('profile', async () => {
      // The request holds the whole record: an older one would undo what was changed on another device.
      const record = await askTwice(() => actions().readMyRecord());
      if (!record || isOver()) return false;
      const request = await convertUserToQuorvaneData({ ...record, ...answers });
      if (isOver()) return false;
      await actions().updateUserProfile(request);
      if (isOver()) return false;
      await actions().setUserProfile(answers);
      await actions().forgetEdits(answers);
      actions().setShowMoreInfoButton(!isMoreInfoComplete(member()));
      return true;
    });
  } catch (failure) {
    if (isOver()) return false;
    throw failure;
  }
}

/** Saves all that the editor shows. */
export async function saveEditedProfile(): Promise<boolean> {
  const isSaved = await saveAnswers(appStore().getState().util.profileEdits ?? {});
  // Left over from a run of questions that was abandoned.
  if (isSaved) await actions().clearTemporaryMoreInfo();
  return isSaved;
}

/** Saves the answers of a run of questions: all that wait, or only these. */
export async function saveProgress(
  answers: ProfileEdits = appStore().getState().util.moreInfo ?? {},
): Promise<boolean> {
  if (!(await saveAnswers(answers))) return false;
  notificationEventBus.trigger('EVENT_PROFILE_SCREEN_SCROLL_TO_TOP');
  return true;
}

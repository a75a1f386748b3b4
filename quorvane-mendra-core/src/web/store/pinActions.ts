/*
 * Pins and unpins posts, tags them for the e-mail digest, and deletes posts and comments. Each
 * function sends its request first and then returns an action that describes the change. Nothing
 * is dispatched here, so the caller has to pass the result to the store, and has to expect
 * `undefined` instead of an action.
 */
import {
  deleteStreamActivity,
  deleteStreamReaction,
  pinStreamActivity,
  tagStreamActivity,
  unpinStreamActivity,
  untagStreamActivity,
} from '../../services';
import { StreamPinType, TAGGED_FOR_EMAIL_DIGEST } from '../../stream/constants';
import type { ActionOf, FeedTargets } from './actions';
import { getAppName, attempt } from './attempt';

/**
 * `pinned` and `pinType` are fixed when the module loads, and the returned function takes only the
 * ids. Both values select the request and are repeated in the action, so the two can't disagree.
 */
const createPinAction =
  (pinned: boolean, pinType: StreamPinType) =>
  async (groupId: string, activityId: string): Promise<ActionOf<'UPDATE_PIN'> | undefined> => {
    const appName = await getAppName();
    const log = `We're unable to ${pinned ? 'pin' : 'unpin'} the post at this time. Please try again. - `;
    return attempt({ log }, async () => {
      const sendRequest = pinned ? pinStreamActivity : unpinStreamActivity;
      // Awaited before the action is created, so a rejected request never yields an `UPDATE_PIN`.
      await sendRequest(groupId, activityId, pinType, appName);
      return { type: 'UPDATE_PIN', groupId, activityId, pinned, pinType };
    });
  };
/**
 * Regular and live pins differ only in `pinType`, so a pin has to be removed with the function of
 * the same type.
 */
export const pinActivityAction = createPinAction(true, StreamPinType.REGULAR);
export const pinLiveActivityAction = createPinAction(true, StreamPinType.LIVE);
export const unpinActivityAction = createPinAction(false, StreamPinType.REGULAR);
export const unpinLiveActivityAction = createPinAction(false, StreamPinType.LIVE);

/** Creates an action function that adds a post to the e-mail digest, or removes it. */
const createPromotionAction =
  (promoted: boolean) =>
  async (activityId: string): Promise<ActionOf<'UPDATE_PROMOTION_TAG'> | undefined> => {
    const appName = await getAppName();
    const log = `We're unable to ${promoted ? 'tag' : 'untag'} the post at this time. Please try again. - `;
    return attempt({ log, isCaptured: promoted }, async () => {
      const sendRequest = promoted ? tagStreamActivity : untagStreamActivity;
      // Tagging and untagging use the same constant, so that one reverses the other.
      await sendRequest(activityId, TAGGED_FOR_EMAIL_DIGEST, appName);
      return { type: 'UPDATE_PROMOTION_TAG', activityId, promoted };
    });
  };
export const promoteActivityAction = createPromotionAction(true);
export const unpromoteActivityAction = createPromotionAction(false);

/** Deletes a post, a comment or a reply. */
export async function removePostAction(
  targets: FeedTargets,
  groupId: string,
): Promise<ActionOf<'REMOVE_POST'> | undefined> {
  const appName = await getAppName();
  return attempt({ log: 'failed to delete post - ' }, async () => {
    const { targetId, parentId, targetUserId = '' } = targets;
    // A target with a parent is a comment or reply, which Stream stores as a reaction. A target
    // without one is the post itself, an activity, and its deletion also needs the user id.
    if (targetId && parentId) await deleteStreamReaction(targetId);
    else if (targetId) {
      console.log('removePostAction(): Deleting an Activity');
      console.log('Activity: result', await deleteStreamActivity(targetUserId, targetId, appName));
    }
    return { type: 'REMOVE_POST', targets, groupId };
  });
}

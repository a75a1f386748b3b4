/*
 * Sends pins, email digest tags and edited texts to the back end. The creators return thunks that
 * run their request inside `withErrorHandling`, with `retryOnce` directly around the call. Pinning
 * and unpinning also dispatch an action with the pin, whereas the digest and edit creators leave
 * the store alone and just hand back the outcome. Edits go through `serializeWrites` as well,
 * under the ID of the post or comment.
 */
import {
  editStreamActivityText,
  editStreamComment,
  pinStreamActivity,
  tagStreamActivity,
  unpinStreamActivity,
  untagStreamActivity,
  type StreamPinType,
} from 'quorvane-mendra-core';
import { retryOnce } from '@/lib/lostResponses';
import { constants } from '@/resources/constants';
import { appName } from '../../creators';
import { withErrorHandling } from '../../failures';
import { serializeWrites } from '../../serializeWrites';
import type { Thunk } from '../../types';

/**
 * A group has two kinds of pin: with `live` left at its default of false, the creators below work
 * on the regular one.
 */
const pinTypeOf = (live: boolean): StreamPinType => (live ? 'live' : 'regular');

/**
 * Action creators that change posts and comments at the back end, but not in the post cache: callers do that with `changePost`
 * and `changeText`. All requests are idempotent, so they are retried if a response is lost.
 */
export const postCreators = {
  pinActivity:
    (groupId: string, activityId: string, live = false): Thunk<Promise<void>> =>
    (dispatch) =>
      withErrorHandling('pinStreamActivity', async () => {
        const pin = { groupId, activityId, pinType: pinTypeOf(live) };
        await retryOnce(() => pinStreamActivity(groupId, activityId, pin.pinType, appName()));
        // Reached only if the request succeeded, so a failed one leaves the stored pin as it was.
        dispatch({ type: 'PIN_ACTIVITY', payload: pin });
      }),

  unpinActivity:
    (groupId: string, activityId: string, live = false): Thunk<Promise<void>> =>
    (dispatch) =>
      withErrorHandling('unpinStreamActivity', async () => {
        const pin = { groupId, activityId, pinType: pinTypeOf(live) };
        await retryOnce(() => unpinStreamActivity(groupId, activityId, pin.pinType, appName()));
        dispatch({ type: 'UNPIN_ACTIVITY', payload: pin });
      }),

  /** Adds the post to the email digest. */
  promoteActivity:
    (activityId: string): Thunk<Promise<unknown>> =>
    () =>
      withErrorHandling('tagStreamActivity', () =>
        retryOnce(() =>
          tagStreamActivity(activityId, constants.TAGGED_FOR_EMAIL_DIGEST, appName()),
        ),
      ),

  unpromoteActivity:
    (activityId: string): Thunk<Promise<unknown>> =>
    () =>
      withErrorHandling('untagStreamActivity', () =>
        retryOnce(() =>
          untagStreamActivity(activityId, constants.TAGGED_FOR_EMAIL_DIGEST, appName()),
        ),
      ),

  // The retry is inside the serialized write, so a second attempt belongs to the same write
  // instead of being queued as another one.
  editActivityText: (activityId: string, text: string) => () =>
    withErrorHandling('editStreamActivityText', () =>
      serializeWrites(activityId, () =>
        retryOnce(() => editStreamActivityText(activityId, text, appName())),
      ),
    ),

  editActivityComment: (reactionId: string, comment: string) => () =>
    withErrorHandling('editStreamComment', () =>
      serializeWrites(reactionId, () =>
        retryOnce(() => editStreamComment(reactionId, comment, appName())),
      ),
    ),
};

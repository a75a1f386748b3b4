import {
  editStreamActivityText,
  editStreamComment,
  pinStreamActivity,
  tagStreamActivity,
  unpinStreamActivity,
  untagStreamActivity,
  type StreamPinType,
} from 'quorvane-mendra-core';
import { askTwice } from '@/lib/lostAnswers';
import { constants } from '@/resources/constants';
import { appName } from '../../creators';
import { orHandleError } from '../../failures';
import { inTurn } from '../../inTurn';
import type { Deferred } from '../../types';

const pinTypeOf = (live: boolean): StreamPinType => (live ? 'live' : 'regular');

/**
 * Action creators that change posts and comments at the back end. The feeds update their own lists. All requests are
 * idempotent, so they are retried if a response is lost.
 */
export const postCreators = {
  pinActivity:
    (groupId: string, activityId: string, live = false): Deferred<Promise<void>> =>
    (dispatch) =>
      orHandleError('pinStreamActivity', async () => {
        const pin = { groupId, activityId, pinType: pinTypeOf(live) };
        await askTwice(() => pinStreamActivity(groupId, activityId, pin.pinType, appName()));
        dispatch({ type: 'PIN_ACTIVITY', payload: pin });
      }),

  unpinActivity:
    (groupId: string, activityId: string, live = false): Deferred<Promise<void>> =>
    (dispatch) =>
      orHandleError('unpinStreamActivity', async () => {
        const pin = { groupId, activityId, pinType: pinTypeOf(live) };
        await askTwice(() => unpinStreamActivity(groupId, activityId, pin.pinType, appName()));
        dispatch({ type: 'UNPIN_ACTIVITY', payload: pin });
      }),

  /** Adds the post to the email digest. */
  promoteActivity:
    (activityId: string): Deferred<Promise<unknown>> =>
    () =>
      orHandleError('tagStreamActivity', () =>
        askTwice(() => tagStreamActivity(activityId, constants.TAGGED_FOR_EMAIL_DIGEST, appName())),
      ),

  unpromoteActivity:
    (activityId: string): Deferred<Promise<unknown>> =>
    () =>
      orHandleError('untagStreamActivity', () =>
        askTwice(() =>
          untagStreamActivity(activityId, constants.TAGGED_FOR_EMAIL_DIGEST, appName()),
        ),
      ),

  editActivityText: (activityId: string, text: string) => () =>
    orHandleError('editStreamActivityText', () =>
      inTurn(activityId, () => askTwice(() => editStreamActivityText(activityId, text, appName()))),
    ),

  editActivityComment: (reactionId: string, comment: string) => () =>
    orHandleError('editStreamComment', () =>
      inTurn(reactionId, () => askTwice(() => editStreamComment(reactionId, comment, appName()))),
    ),
};

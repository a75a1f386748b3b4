import {
  blockUser,
  deleteStreamActivity,
  deleteStreamReaction,
  getPinnedActivityId,
  sendMentionNotification,
} from 'quorvane-mendra-core';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import type { Action } from '../actionTypes';
import { appName, awaitableAction } from '../creators';
import { withErrorHandling } from '../failures';
import { ports } from '../ports';
import type { Thunk } from '../types';
import type { MatchedMember } from '../user/types';
import { fetchTodaysMatch } from './fetchTodaysMatch';
import type { ChatState, GroupChannel, ThreadPost } from './types';

/** Action creators for chats and matches, and for single requests about posts, comments and members. */
export const chatActionCreators = {
  /** Stores whether the chat service is connected. */
  setSendbirdConnectionStatus: (data: boolean): Action => ({
    type: 'SET_SENDBIRD_CONNECTION_STATUS',
    data,
  }),
  /** Stores which conversation is on screen. Null if there is none. */
  setCurrentChatChannel: (data: GroupChannel | null) =>
    awaitableAction({ type: 'SET_CURRENT_CHAT_CHANNEL', data }),
  /** Stores which post's comments are on screen. Null if there are none. */
  setCurrentThread: (data: ThreadPost | null) =>
    awaitableAction({ type: 'SET_CURRENT_THREAD', data }),
  /** Like `setCurrentChatChannel`. Not called by this app, which has no placeholder for today's match. */
  setChatChannelAndPlaceholder: (
    data: { channel: GroupChannel | null } & Pick<ChatState, 'showTodaysMatchPlaceholder'>,
  ): Action => ({ type: 'SET_CHAT_CHANNEL_AND_MATCH_PLACEHOLDER', data }),
  setTodaysMatch: (data: MatchedMember | null): Action => ({ type: 'SET_TODAYS_MATCH', data }),

  fetchTodaysMatch,

  /** Blocks another member, at the back end only. `blockMember` from `services/members/moderation` also updates the app. */
  blockUser:
    (userId: string, from?: string): Thunk<Promise<unknown>> =>
    async () => {
      const response = await blockUser(userId, appName());
      const event = analyticsEvents.USER.BLOCKED;
      ports.analytics.event(event, { from, 'Target UserID': userId });
      ports.analytics.trackStreamEngagement(event, `${constants.STREAM_USER}:${userId}`);
      return response;
    },

  /** Deletes a post, at the back end only. `deletePost` from `services/posts/deletions` also updates the app. */
  deleteStreamActivity:
    (ownerId: string, activityId: string): Thunk<Promise<unknown>> =>
    () =>
      deleteStreamActivity(ownerId, activityId, appName()),
  /** Deletes a comment or reply, at the back end only. `deleteComment` from `services/posts/deletions` also updates the app. */
  deleteStreamReaction:
    (reactionId: string): Thunk<Promise<unknown>> =>
    () =>
      deleteStreamReaction(reactionId),

  /** Notifies the members who are mentioned in a post or comment. */
  sendMention:
    (mentioneeIds: string[], groupName: string): Thunk<Promise<unknown>> =>
    () =>
      withErrorHandling('mentionUsers', () =>
        sendMentionNotification(mentioneeIds, groupName, appName()),
      ),

  fetchPinnedActivityId: (groupId: string) => () =>
    withErrorHandling('getPinnedActivityId', () => getPinnedActivityId(groupId, appName())),

  insertIcebreakerQuestionIntoChat:
    (userId1: string, userId2: string, channelUrl: string): Thunk<Promise<unknown>> =>
    async () =>
      ports.api.checkStatus(
        await ports.api.post<object>('/initiateChat', { userId1, userId2, channelUrl }),
      ),
};

/*
 * Reports a member, asks for support for a member or hides a member's posts, and tells analytics
 * about it. Each thunk checks the user ID, awaits the back end and only then calls `track`, so a
 * failed request leaves no event. `from` and `channelName` only end up in the analytics
 * properties; the remaining details go to the back end.
 */
import {
  hideUserPosts,
  reportUser,
  sendSupport,
  type SupportRequest,
  type UserReport,
} from 'quorvane-mendra-core';
import { QVConfig } from '@/config/QVConfig';
import {
  analyticsEvents,
  type MemberActionDetails,
  type EventName,
} from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { appName } from '../../creators';
import { withErrorHandling } from '../../failures';
import { ports } from '../../ports';
import type { Thunk } from '../../types';

type NullableString = string | null;

/**
 * Without a post ID, the link ends in `?id=`, so the request gets a string even if no post is
 * concerned.
 */
const getPostUrl = (postId?: NullableString) =>
  `${QVConfig.get('kindrelWebUrl')}/thread/?id=${postId ?? ''}`;

/** Returns the analytics properties of an action that concerns another member. */
const toAnalyticsProperties = (userId: string, from?: string, channelName?: NullableString) => ({
  from,
  'Target UserID': userId,
  ...(from === constants.CHANNEL_TYPE_GROUP && { channel: channelName ?? null }),
});

/**
 * Sends each event twice: with its properties as a general event, and as stream engagement, where
 * the member is the target and the properties are left out.
 */
function track(
  event: EventName<MemberActionDetails>,
  userId: string,
  properties: MemberActionDetails,
): void {
  ports.analytics.event(event, properties);
  ports.analytics.trackStreamEngagement(event, `${constants.STREAM_USER}:${userId}`);
}

/** Where the action was taken: "group", "feed" or "one-to-one", and the name of the group. */
type Origin = { from?: string; channelName?: NullableString };
/**
 * The thunk fills in `postLink` and `source` itself. `blockUser` is optional here, and defaults to
 * false.
 */
type Report = Omit<UserReport, 'postLink' | 'source' | 'blockUser'> & { blockUser?: boolean };
/**
 * The omitted fields are set by the thunk, so callers can't combine a request for support with a
 * block.
 */
type SupportDetails = Omit<SupportRequest, 'postLink' | 'needsSupport' | 'blockUser'>;

export const moderationCreators = {
  reportUser:
    ({ from, channelName, blockUser = false, ...details }: Report & Origin): Thunk<Promise<void>> =>
    async () => {
      const { userId, postId, reasonCode } = details;
      if (!userId) throw new Error('Missing parameters');
      const report = { ...details, postLink: getPostUrl(postId), blockUser, source: null };
      const properties = {
        ...toAnalyticsProperties(userId, from, channelName),
        ...(blockUser && { blocked: true }),
        ...(reasonCode && { reason: reasonCode }),
      };
      await withErrorHandling('reportUser', async () => {
        await reportUser(report, appName());
        track(analyticsEvents.USER.REPORTED, userId, properties);
        // Both events share one properties object, so a report with a block has `blocked: true` in
        // the report event too.
        if (blockUser) track(analyticsEvents.USER.BLOCKED, userId, properties);
      });
    },

  /** Asks the community's staff to support the member. */
  supportUser:
    ({ from, channelName, ...details }: SupportDetails & Origin): Thunk<Promise<void>> =>
    async () => {
      const { userId, postId } = details;
      if (!userId) throw new Error('Missing parameters');
      const request: SupportRequest = {
        ...details,
        postLink: getPostUrl(postId),
        blockUser: false,
        needsSupport: true,
      };
      await withErrorHandling('sendSupport', async () => {
        await sendSupport(request, appName());
        track(
          analyticsEvents.USER.SUPPORTED,
          userId,
          toAnalyticsProperties(userId, from, channelName),
        );
      });
    },

  /** Hides another member's posts, at the back end only. `hideMember` from `services/members/moderation` also updates the app. */
  hideUser:
    ({ userId, from, channelName }: Origin & { userId: string }): Thunk<Promise<void>> =>
    async () => {
      if (!userId) throw new Error('Missing parameters');
      // Runs without `withErrorHandling`: a failed request rejects the thunk directly and skips
      // the event.
      await hideUserPosts(userId, appName());
      track(analyticsEvents.USER.HIDDEN, userId, toAnalyticsProperties(userId, from, channelName));
    },
};

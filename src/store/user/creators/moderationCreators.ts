import { hideUserPosts, reportUser, sendSupport } from 'quorvane-mendra-core';
import { QVConfig } from '@/config/QVConfig';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { appName } from '../../creators';
import { orHandleError } from '../../failures';
import { ports } from '../../ports';
import type { Deferred } from '../../types';

type Text = string | null;

const linkTo = (postId?: Text) => `${QVConfig.get('kindrelWebUrl')}/thread/?id=${postId ?? ''}`;

/** What analytics learns of a step against or for a member. */
const aboutMember = (userId: string, from?: string, channelName?: Text) => ({
  from,
  'Target UserID': userId,
  ...(from === constants.CHANNEL_TYPE_GROUP && { channel: channelName ?? null }),
});

function track(event: string, userId: string, properties: Record<string, unknown>): void {
  ports.analytics.event(event, properties);
  ports.analytics.trackStreamEngagement(event, `${constants.STREAM_USER}:${userId}`);
}

export const moderationCreators = {
  reportUser:
    (
      userId: string,
      postContent?: Text,
      postId?: Text,
      _postTime?: unknown,
      from?: string,
      reasonCode?: Text,
      channelName?: Text,
      _channelId?: Text,
      blockUser?: boolean,
      tellUsMore?: Text,
    ): Deferred<Promise<void>> =>
    async () => {
      if (!userId) throw new Error('Missing parameters');
      const report = {
        userId,
        postContent,
        postId,
        postLink: linkTo(postId),
        reasonCode,
        blockUser: Boolean(blockUser),
        tellUsMore,
        source: null,
      };
      const properties = {
        ...aboutMember(userId, from, channelName),
        ...(blockUser && { blocked: true }),
        ...(reasonCode && { reason: reasonCode }),
      };
      await orHandleError('reportUser', async () => {
        await reportUser(report, appName());
        track(analyticsEvents.USER.REPORTED, userId, properties);
        if (blockUser) track(analyticsEvents.USER.BLOCKED, userId, properties);
      });
    },

  supportUser:
    (
      reporterId: string | undefined,
      userId: string,
      postContent?: Text,
      postId?: Text,
      _postTime?: unknown,
      from?: string,
      channelName?: Text,
      tellUsMore?: Text,
    ): Deferred<Promise<void>> =>
    async () => {
      if (!reporterId || !userId) throw new Error('Missing parameters');
      await orHandleError('sendSupport', async () => {
        const postLink = linkTo(postId);
        await sendSupport(
          {
            blockUser: false,
            needsSupport: true,
            postContent,
            postId,
            postLink,
            tellUsMore,
            userId,
          },
          appName(),
        );
        track(analyticsEvents.USER.SUPPORTED, userId, aboutMember(userId, from, channelName));
      });
    },

  hideUser:
    (
      reporterId: string | undefined,
      userIdToHide: string,
      from?: string,
      channelName?: Text,
    ): Deferred<Promise<void>> =>
    async () => {
      if (!reporterId || !userIdToHide) throw new Error('Missing parameters');
      await hideUserPosts(userIdToHide, appName());
      track(
        analyticsEvents.USER.HIDDEN,
        userIdToHide,
        aboutMember(userIdToHide, from, channelName),
      );
    },
};

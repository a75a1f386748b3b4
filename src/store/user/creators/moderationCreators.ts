import {
  hideUserPosts,
  reportUser,
  sendSupport,
  type SupportRequest,
  type UserReport,
} from 'quorvane-mendra-core';
import { QVConfig } from '@/config/QVConfig';
import { analyticsEvents, type AboutMember, type EventName } from '@/resources/analyticsEvents';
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

function track(event: EventName<AboutMember>, userId: string, properties: AboutMember): void {
  ports.analytics.event(event, properties);
  ports.analytics.trackStreamEngagement(event, `${constants.STREAM_USER}:${userId}`);
}

/** Where the member was: "group", "feed" or "one-to-one", and the name of the group. */
type Place = { from?: string; channelName?: Text };
type Report = Omit<UserReport, 'postLink' | 'source' | 'blockUser'> & { blockUser?: boolean };
type CallForHelp = Omit<SupportRequest, 'postLink' | 'needsSupport' | 'blockUser'>;

export const moderationCreators = {
  reportUser:
    ({ from, channelName, blockUser = false, ...about }: Report & Place): Deferred<Promise<void>> =>
    async () => {
      const { userId, postId, reasonCode } = about;
      if (!userId) throw new Error('Missing parameters');
      const report = { ...about, postLink: linkTo(postId), blockUser, source: null };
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
    ({ from, channelName, ...about }: CallForHelp & Place): Deferred<Promise<void>> =>
    async () => {
      const { userId, postId } = about;
      if (!userId) throw new Error('Missing parameters');
      const call: SupportRequest = {
        ...about,
        postLink: linkTo(postId),
        blockUser: false,
        needsSupport: true,
      };
      await orHandleError('sendSupport', async () => {
        await sendSupport(call, appName());
        track(analyticsEvents.USER.SUPPORTED, userId, aboutMember(userId, from, channelName));
      });
    },

  hideUser:
    ({ userId, from, channelName }: Place & { userId: string }): Deferred<Promise<void>> =>
    async () => {
      if (!userId) throw new Error('Missing parameters');
      await hideUserPosts(userId, appName());
      track(analyticsEvents.USER.HIDDEN, userId, aboutMember(userId, from, channelName));
    },
};

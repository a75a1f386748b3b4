import type { Sandbox } from '../../sandbox';
import type { Endpoints } from '../../service/endpoints';
import type { LiveChat } from '../../world/types';
import type { MemberCall } from '../account/session';
import { pinnedIn } from './groups';

const length = 60 * 60 * 1000;

const isRunning = ({ starts, cancelled }: LiveChat): boolean =>
  !cancelled && starts <= Date.now() && Date.now() < starts + length;

function liveChatRecord({ world, feeds }: Sandbox, chat: LiveChat) {
  const host = world.members[chat.hostId]?.profile;
  return {
    title: chat.title,
    description: chat.description,
    username: host?.username ?? '',
    profilePhoto: { url: host?.photos[0] ?? '' },
    scheduledLiveDate: new Date(chat.starts).toISOString(),
    isLive: isRunning(chat),
    threadId: isRunning(chat) ? pinnedIn(feeds, chat.groupId).pinnedActivityId : null,
    isCancelled: chat.cancelled,
  };
}

export const liveChatEndpoints: Endpoints<MemberCall> = {
  '/shared/getScheduledLiveDiscussions': ({ sandbox, world, body }) => {
    const from = Date.parse(body.text('date')) || Date.now();
    return {
      liveDiscussions: world.liveChats
        .filter(({ starts }) => starts + length > from)
        .toSorted((one, other) => one.starts - other.starts)
        .map((chat) => liveChatRecord(sandbox, chat)),
    };
  },

  '/shared/isLiveChatOn': ({ world }) => ({ liveChatOn: world.liveChats.some(isRunning) }),
};

/*
 * Opens, closes and lists scheduled live chats. Whether a chat is running or over is worked out
 * from its start time and the clock, not stored. `openAndCloseLiveChats` has to be called again
 * and again for posts to appear and disappear on time, while the endpoints only read.
 */
import type { Sandbox } from '../../sandbox';
import type { Endpoints } from '../../service/endpoints';
import type { LiveChat } from '../../world/types';
import { getExcludedMemberIds } from '../../world/excludedMembers';
import type { MemberCall } from '../account/session';

const durationMs = 60 * 60 * 1000;

/**
 * The end is exclusive: a chat that starts at 18:00 is running until just before 19:00 and over at
 * 19:00 sharp, so it is never both.
 */
const isOver = ({ starts }: LiveChat): boolean => starts + durationMs <= Date.now();
const isRunning = (chat: LiveChat): boolean =>
  !chat.cancelled && chat.starts <= Date.now() && !isOver(chat);

/**
 * Starts the live chats that are due: adds a post by the host, in whose comments the chat takes place, and pins it. Unpins
 * the posts of chats that are over, and removes these chats.
 */
export function openAndCloseLiveChats({ world, feeds }: Sandbox): void {
  for (const chat of world.liveChats) {
    // Has to happen before the chat is removed below, because the id of its post is known only
    // from the chat.
    if (isOver(chat) && chat.threadId) feeds.unpin(chat.threadId);
    // A chat that already has a thread is skipped, so repeated calls don't add a second post.
    if (!isRunning(chat) || chat.threadId) continue;
    const name = world.groups.find(({ id }) => id === chat.groupId)?.title ?? '';
    const { id } = feeds.addPost({
      by: chat.hostId,
      group: { id: chat.groupId, name },
      text: `${chat.title}\n\n${chat.description}`,
    });
    feeds.pin(chat.groupId, id, 'live');
    chat.threadId = id;
  }
  world.liveChats = world.liveChats.filter((chat) => !isOver(chat));
}

function liveChatRecord({ world, feeds }: Sandbox, chat: LiveChat) {
  const host = world.members[chat.hostId]?.profile;
  // Between the start of a chat and the next run of `openAndCloseLiveChats` there is no post yet.
  // The record then says `isLive` with a `threadId` of null.
  const thread = isRunning(chat) ? feeds.state.activities[chat.threadId ?? ''] : undefined;
  return {
    title: chat.title,
    description: chat.description,
    username: host?.username ?? '',
    profilePhoto: { url: host?.photos[0] ?? '' },
    scheduledLiveDate: new Date(chat.starts).toISOString(),
    isLive: isRunning(chat),
    threadId: thread?.id ?? null,
    isCancelled: chat.cancelled,
  };
}

export const liveChatEndpoints: Endpoints<MemberCall> = {
  '/shared/getScheduledLiveDiscussions': ({ sandbox, world, body, me }) => {
    // A missing or unreadable date gives NaN and falls back to the current time. Chats still
    // running at that time are included: for 18:30, one that started at 18:00 is listed because it
    // ends at 19:00.
    const from = Date.parse(body.text('date')) || Date.now();
    const excluded = getExcludedMemberIds(world, me.id);
    return {
      liveDiscussions: world.liveChats
        .filter(({ starts, hostId }) => starts + durationMs > from && !excluded.has(hostId))
        .toSorted((a, b) => a.starts - b.starts)
        .map((chat) => liveChatRecord(sandbox, chat)),
    };
  },

  '/shared/isLiveChatOn': ({ world }) => ({ liveChatOn: world.liveChats.some(isRunning) }),
};

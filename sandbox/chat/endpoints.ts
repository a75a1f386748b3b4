/*
 * Each path maps to a handler that acts for the signed-in member `me` and takes its input from
 * `body`. Handlers that get a URL look the conversation up with `requireConversation`, which
 * throws unless the member is still among its readers. They then read or change that shared
 * conversation object in place, and leave records, sending and notifications to `ChatService`.
 */
import { toStoredUrl } from '../files/store';
import type { Call, Endpoints } from '../service/endpoints';
import { HttpError } from '../service/httpError';
import type { Member } from '../world/types';
import type { ChatService } from './ChatService';
import {
  requireConversation,
  getVisibleMessages,
  getOrCreateConversation,
  getOtherMemberId,
} from './conversations';

const pageSize = 20;
const maxChannels = 100;

export interface ChatCall extends Call {
  me: Member;
}

/**
 * Endpoints for the conversations of the signed-in member. Errors have the codes of the real chat service: 400201 if a
 * member or conversation isn't available, and 400111 for an invalid value.
 */
export const chatEndpoints = (chat: ChatService): Endpoints<ChatCall> => ({
  '/channels': ({ world, me }) =>
    world.conversations
      .filter((conversation) => conversation.readers[me.id])
      .map((conversation) => chat.toChannelRecord(me.id, conversation))
      .filter(({ lastMessage }) => lastMessage)
      .toSorted((a, b) => (b.lastMessage?.createdAt ?? 0) - (a.lastMessage?.createdAt ?? 0))
      .slice(0, maxChannels),

  '/channels/get': ({ world, me, body }) =>
    chat.toChannelRecord(me.id, requireConversation(world, me.id, body.text('url'))),

  '/channels/open': ({ world, me, body }) => {
    const other = world.members[body.text('otherUserId')];
    // Opening a conversation with oneself gets the same error as an unknown id.
    if (!other || other === me) throw new HttpError(400, 'There is no such member.', 400201);
    return chat.toChannelRecord(
      me.id,
      getOrCreateConversation(world, me.id, other.id, body.text('name')),
    );
  },

  '/channels/data': ({ world, me, body }) => {
    const conversation = requireConversation(world, me.id, body.text('url'));
    // The new value replaces the old one as a whole, so a pending match request stored there is
    // gone unless the caller sends it again.
    conversation.data = body.text('data');
    chat.notifyOfChange(conversation, me.id);
    return chat.toChannelRecord(me.id, conversation);
  },

  '/channels/hide': ({ world, me, body }) => {
    const { readers, messages } = requireConversation(world, me.id, body.text('url'));
    const reader = readers[me.id];
    // Hiding deletes nothing. If the last id is 40, this member sees only messages from 41 on, and
    // `/channels` leaves the conversation out until one arrives.
    if (reader) reader.cleared = messages.at(-1)?.id ?? 0;
  },

  '/channels/leave': ({ world, me, body }) => {
    const conversation = requireConversation(world, me.id, body.text('url'));
    // The reader is removed in a callback, so `notifyOfChange` controls when it happens.
    // Afterwards this member can't find the conversation, and `/channels/open` creates a new one
    // for the pair.
    chat.notifyOfChange(conversation, me.id, () => delete conversation.readers[me.id]);
  },

  '/channels/pushes': ({ world, me, body }) => {
    const reader = requireConversation(world, me.id, body.text('url')).readers[me.id];
    if (reader) reader.pushesAreOn = body.flag('areOn') ?? true;
  },

  '/messages': ({ world, me, body }) => {
    const conversation = requireConversation(world, me.id, body.text('url'));
    // Without `before`, every id is below Infinity, so the newest page is returned.
    const before = body.number('before') ?? Infinity;
    const earlier = getVisibleMessages(me.id, conversation).filter(({ id }) => id < before);
    // With 45 earlier messages, this returns the latest 20, still oldest first, and `hasMore` is
    // true. With exactly 20 it is false.
    return {
      messages: earlier
        .slice(-pageSize)
        .map((message) => chat.toMessageRecord(me.id, conversation, message)),
      hasMore: earlier.length > pageSize,
    };
  },

  '/messages/send': ({ world, me, body }) => {
    const conversation = requireConversation(world, me.id, body.text('url'));
    // Only the sender's own block is an error here. A block by the other member raises none.
    if (me.blockedIds.includes(getOtherMemberId(conversation, me.id) ?? ''))
      throw new HttpError(400, 'You have blocked this member.', 400201);
    const photo = body.text('photo');
    const text = body.text('text');
    // A photo may come without text, but text made of spaces alone counts as empty.
    if (!photo && !text.trim()) throw new HttpError(400, 'This message is empty.', 400111);
    const message = chat.sendMessage(conversation, {
      by: me.id,
      clientId: body.text('clientId'),
      text,
      photo: photo ? (toStoredUrl(photo) ?? photo) : undefined,
      customType: body.text('customType'),
    });
    return chat.toMessageRecord(me.id, conversation, message);
  },

  '/messages/read': ({ world, me, body }) => {
    const { readers, messages } = requireConversation(world, me.id, body.text('url'));
    const reader = readers[me.id];
    if (reader) reader.lastRead = messages.at(-1)?.id ?? 0;
  },

  '/typing': ({ world, me, body }) => {
    const conversation = requireConversation(world, me.id, body.text('url'));
    chat.sendTyping(conversation, me.id, body.flag('isTyping') ?? false);
  },
});

import type { ChatMessage, GroupChannel } from './types';

/** A copy with that message. It keeps the class: a live channel can do more than its fields tell. */
export function withLastMessage(channel: GroupChannel, lastMessage: ChatMessage): GroupChannel {
  const copy: GroupChannel = Object.create(Object.getPrototypeOf(channel));
  return Object.assign(copy, channel, { lastMessage });
}

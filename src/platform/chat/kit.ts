import type * as Chat from '@sendbird/chat';
import type * as GroupChannels from '@sendbird/chat/groupChannel';

// All of the vendor's kit that the app uses. It loads with the first connection, so nothing else may import the kit. What
// `require` gets comes in one piece; the other build would put parts of itself into the app's first page.
const chat: typeof Chat = require('@sendbird/chat');
const groupChannels: typeof GroupChannels = require('@sendbird/chat/groupChannel');

export const {
  ConnectionHandler,
  default: SendbirdChat,
  PushTriggerOption,
  SendbirdErrorCode,
  SessionHandler,
} = chat;
export const { GroupChannelHandler, GroupChannelListOrder, GroupChannelModule } = groupChannels;

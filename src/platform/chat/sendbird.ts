import type * as Chat from '@sendbird/chat';
import type * as GroupChannels from '@sendbird/chat/groupChannel';

// All parts of the vendor's SDK that the app uses. This file is loaded with the first connection, so nothing else may import the
// SDK. `import` would use another build of it, which adds code to the app's initial bundle.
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

import type { GroupChannel } from '../chat/types';
import { tokenFields } from './savedSession';
import type { UserState } from './types';

/** What members wrote to each other never stays on the device, and who is online changes by the minute. */
const toKept = ({ lastMessage, members, ...channel }: GroupChannel): GroupChannel => ({
  ...channel,
  members: members?.map((member) => ({ ...member, connectionStatus: undefined })),
  lastMessage: lastMessage && { ...lastMessage, message: undefined, url: undefined },
});

const unsaved = Object.fromEntries(['password', ...tokenFields].map((field) => [field, undefined]));

/** The member's record as it is written to the device: no password, no token and no message is in it. */
export const toSavedUser = (user: UserState): Partial<UserState> => ({
  ...user,
  ...unsaved,
  messages: user.messages.map(toKept),
});

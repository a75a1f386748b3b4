import type { GroupChannel } from '../chat/types';
import { tokenFields } from './savedSession';
import type { UserState } from './types';

/** Removes message texts, which must never be saved on the device, and online states, which are soon outdated. */
const toSavedChannel = ({ lastMessage, members, ...channel }: GroupChannel): GroupChannel => ({
  ...channel,
  members: members?.map((member) => ({ ...member, connectionStatus: undefined })),
  lastMessage: lastMessage && { ...lastMessage, message: undefined, url: undefined },
});

const removedFields = Object.fromEntries(
  ['password', ...tokenFields].map((field) => [field, undefined]),
);

/**
 * Returns the member's record as saved on the device: without password, tokens and message texts. Before the last factor of a
 * sign-in, nothing is saved: an abandoned sign-in must leave no health data on the device.
 */
export const toSavedUser = (user: UserState): Partial<UserState> =>
  user.isLoggedIn ? { ...user, ...removedFields, messages: user.messages.map(toSavedChannel) } : {};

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

/** Whether the member's profile was received, but the last factor of the sign-in is missing. */
const isSignInPending = ({ isLoggedIn, accessToken }: UserState): boolean =>
  !isLoggedIn && Boolean(accessToken);

/**
 * Returns the member's record as saved on the device: without password, tokens and message texts. During a sign-in, nothing is
 * saved: if it is abandoned, no health data may stay on the device.
 */
export const toSavedUser = (user: UserState): Partial<UserState> =>
  isSignInPending(user)
    ? {}
    : { ...user, ...removedFields, messages: user.messages.map(toSavedChannel) };

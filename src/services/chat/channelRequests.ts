import { retryOnce } from '@/lib/lostResponses';
import { chatClient, ChatError, chatErrorCodes, type GroupChannel } from '@/platform/chat';

/** Whether a request failed because the conversation has ended: the signed-in member or the other one has left it. */
export const isChannelGone = (failure: unknown): boolean =>
  failure instanceof ChatError &&
  [chatErrorCodes.channelGone, chatErrorCodes.notInChannel].includes(failure.code);

async function ignoreIfGone(request: () => Promise<void>): Promise<void> {
  try {
    await retryOnce(request);
  } catch (failure) {
    if (!isChannelGone(failure)) throw failure;
  }
}

/**
 * Removes the conversation from the signed-in member's list until the other member sends a new message. Older messages stay
 * hidden even then.
 */
export const hideChannel = (url: string): Promise<void> =>
  ignoreIfGone(() => chatClient().hideChannel(url));

/** Leaves the conversation permanently. Unlike a hidden one, it doesn't return with the next message. */
export const leaveChannel = (url: string): Promise<void> =>
  ignoreIfGone(() => chatClient().leaveChannel(url));

/** Removes the match request from the conversation's data, which contains the id of the member who sent it. */
export const clearMatchRequest = (url: string): Promise<GroupChannel> =>
  retryOnce(() => chatClient().setChannelData(url, ''));

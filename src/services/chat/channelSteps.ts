import { askTwice } from '@/lib/lostAnswers';
import { chatClient, ChatError, chatErrorCodes, type GroupChannel } from '@/platform/chat';

/** Whether the conversation has ended for the member: they or everybody else have left it. */
export const isChannelGone = (failure: unknown): boolean =>
  failure instanceof ChatError &&
  [chatErrorCodes.channelGone, chatErrorCodes.notInChannel].includes(failure.code);

async function unlessGone(step: () => Promise<void>): Promise<void> {
  try {
    await askTwice(step);
  } catch (failure) {
    if (!isChannelGone(failure)) throw failure;
  }
}

/** Takes it off the member's list, with all that was said. */
export const hideChannel = (url: string): Promise<void> =>
  unlessGone(() => chatClient().hideChannel(url));

export const leaveChannel = (url: string): Promise<void> =>
  unlessGone(() => chatClient().leaveChannel(url));

/** Nobody asks for a match there any more. */
export const clearRequest = (url: string): Promise<GroupChannel> =>
  askTwice(() => chatClient().setChannelData(url, ''));

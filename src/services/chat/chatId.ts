import type { ChatParams } from '@/services/navigation/routeParams';
import { member } from '@/services/session/appStore';
import { SendBirdHelper } from './SendBirdHelper';

interface Opened {
  params?: ChatParams;
}

/** The other member of the conversation that a screen is opened with, where they are known. */
export function partnerIn({ params }: Opened): string | undefined {
  const { channelUrl, chatUser, userId } = params ?? {};
  const me = member();
  const listed = channelUrl ? me.messages.find(({ url }) => url === channelUrl) : undefined;
  const other = SendBirdHelper.getChatUserFromChannel(listed, me)?.userId;
  return chatUser?.oauthId ?? userId ?? other;
}

/** Names the conversation that a screen is opened with, by the other member where they are known. */
export const chatId = (opened: Opened): string | undefined =>
  partnerIn(opened) ??
  opened.params?.channelUrl ??
  (opened.params?.loadTodaysMatchUser ? 'todaysMatch' : undefined);

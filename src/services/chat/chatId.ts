import type { ChatParams } from '@/services/navigation/routeParams';
import { member } from '@/services/session/appStore';
import { SendBirdHelper } from './SendBirdHelper';

/** Names the conversation that a screen is opened with, by the other member where they are known. */
export function chatId({ params }: { params?: ChatParams }): string | undefined {
  const { channelUrl, chatUser, userId, loadTodaysMatchUser } = params ?? {};
  const me = member();
  const listed = channelUrl ? me.messages.find(({ url }) => url === channelUrl) : undefined;
  const other = SendBirdHelper.getChatUserFromChannel(listed, me)?.userId;
  const todaysMatch = loadTodaysMatchUser ? 'todaysMatch' : undefined;
  return chatUser?.oauthId ?? userId ?? other ?? channelUrl ?? todaysMatch;
}

import type { ChatParams } from '@/services/navigation/routeParams';
import { member } from '@/services/session/appStore';
import { SendBirdHelper } from './SendBirdHelper';

interface ChatRoute {
  params?: ChatParams;
}

/** Returns the id of the other member in the conversation that a screen shows, if it is known. */
export function getPartnerId({ params }: ChatRoute): string | undefined {
  const { channelUrl, chatUser, userId } = params ?? {};
  const me = member();
  const listedChannel = channelUrl ? me.messages.find(({ url }) => url === channelUrl) : undefined;
  const otherId = SendBirdHelper.getChatUserFromChannel(listedChannel, me)?.userId;
  return chatUser?.oauthId ?? userId ?? otherId;
}

/** Returns an id for the conversation that a screen shows: the other member's id, the channel's URL, or 'todaysMatch'. */
export const getChatId = (route: ChatRoute): string | undefined =>
  getPartnerId(route) ??
  route.params?.channelUrl ??
  (route.params?.loadTodaysMatchUser ? 'todaysMatch' : undefined);

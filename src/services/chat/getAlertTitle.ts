import type { GroupChannel } from '@/platform/chat';
import { formatString } from '@/resources/strings';
import { navigationRef } from '@/services/navigation/goTo';
import { member } from '@/services/session/appStore';
import { SendBirdHelper } from './SendBirdHelper';

/**
 * Returns the title for an alert about a conversation. While the conversation is open, that is `title`. Elsewhere, it is
 * `titleWithName` with the other member's name, if that is known.
 */
export function getAlertTitle(
  channel: GroupChannel,
  title: string,
  titleWithName = '%1$s',
): string {
  const { channelUrl } = (navigationRef.getCurrentRoute()?.params ?? {}) as { channelUrl?: string };
  const listedChannel = member().messages.find(({ url }) => url === channel.url);
  const partner = SendBirdHelper.getChatUserFromChannel(channel, member());
  const name = listedChannel?.named?.name ?? partner?.nickname;
  return channelUrl === channel.url || !name ? title : formatString(titleWithName, name);
}

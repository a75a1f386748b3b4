/*
 * Picks an alert's title by comparing the current route's `channelUrl` with the channel: the plain
 * title if they match or no name is known, otherwise `named` filled with the partner's name.
 */
import type { GroupChannel } from '@/platform/chat';
import { formatString } from '@/resources/strings';
import { navigationRef } from '@/services/navigation/goTo';
import { member } from '@/services/session/appStore';
import { SendBirdHelper } from './SendBirdHelper';

/** In its own conversation everybody knows whom an alert is about. Elsewhere `named` tells. */
export function titleIn(channel: GroupChannel, title: string, named = '%1$s'): string {
  const { channelUrl } = (navigationRef.getCurrentRoute()?.params ?? {}) as { channelUrl?: string };
  const listed = member().messages.find(({ url }) => url === channel.url);
  const partner = SendBirdHelper.getChatUserFromChannel(channel, member());
  // A name stored on the listed entry wins over the nickname.
  const name = listed?.named?.name ?? partner?.nickname;
  return channelUrl === channel.url || !name ? title : formatString(named, name);
}

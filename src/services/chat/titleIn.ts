import type { GroupChannel } from '@/platform/chat';
import { formatString } from '@/resources/strings';
import { navigationRef } from '@/services/navigation/goTo';
import { member } from '@/services/session/appStore';
import { SendBirdHelper } from './SendBirdHelper';

/** In its own conversation everybody knows whom an alert is about. Elsewhere `named` tells. */
export function titleIn(channel: GroupChannel, title: string, named = '%1$s'): string {
  const { channelUrl } = (navigationRef.getCurrentRoute()?.params ?? {}) as { channelUrl?: string };
  const { nickname } = SendBirdHelper.getChatUserFromChannel(channel, member()) ?? {};
  return channelUrl === channel.url || !nickname ? title : formatString(named, nickname);
}

import { SendBirdHelper } from '@/services/chat/SendBirdHelper';
import type { ModeratedMember } from '@/services/navigation/routeParams';
import { actions, appStore, member } from '@/services/session/appStore';

/** Takes the open conversation out of the member's list, if it is the one with this person. */
export function deleteConversationWith({ id }: ModeratedMember): void {
  const { currentChannel } = appStore().getState().chat;
  if (!currentChannel) return;
  const partner = SendBirdHelper.getChatUserFromChannel(currentChannel, member());
  if (partner?.userId !== id) return;
  // The list may hold another object for the same conversation.
  const listed = member().messages.find(({ url }) => url === currentChannel.url);
  if (listed) actions().deleteMessage(listed);
}

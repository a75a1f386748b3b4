import { actions, member } from '@/services/session/appStore';
import type { GroupChannel } from '@/store';

/**
 * Changes a conversation in the signed-in member's list, without a request. The next reload replaces all fields except `named`
 * and `readUntil`, which only exist on this device.
 */
export function updateListedConversation(url: string, change: Partial<GroupChannel>): void {
  const { messages } = member();
  if (!messages.some((channel) => channel.url === url)) return;
  actions().setMessages(
    messages.map((channel) => (channel.url === url ? { ...channel, ...change } : channel)),
  );
}

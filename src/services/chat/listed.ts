import { actions, member } from '@/services/session/appStore';
import type { GroupChannel } from '@/store';

/** Changes a conversation in the member's list at once; the next load brings what the service knows. */
export function changeListed(url: string, change: Partial<GroupChannel>): void {
  const { messages } = member();
  if (!messages.some((known) => known.url === url)) return;
  actions().setMessages(
    messages.map((known) => (known.url === url ? { ...known, ...change } : known)),
  );
}

import type { ChatParams } from '@/services/navigation/routeParams';

interface OpenChat {
  channelUrl?: string;
  memberId?: string;
  /** Returns to the chat screen, and closes the screens on top of it. */
  show: () => void;
}

const openChats = new Set<OpenChat>();

/** Registers a mounted chat screen. Returns a cleanup function. */
export function addOpenChat(chat: OpenChat): () => void {
  openChats.add(chat);
  return () => void openChats.delete(chat);
}

/** Returns to a mounted chat screen of this conversation. Returns false if there is none. */
export function showOpenChat({ channelUrl, chatUser }: ChatParams): boolean {
  const chat = [...openChats].findLast(
    (openChat) =>
      (channelUrl && openChat.channelUrl === channelUrl) ||
      (chatUser?.oauthId && openChat.memberId === chatUser.oauthId),
  );
  chat?.show();
  return chat !== undefined;
}

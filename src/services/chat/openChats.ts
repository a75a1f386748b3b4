import type { ChatParams } from '@/services/navigation/routeParams';

interface OpenChat {
  channelUrl?: string;
  memberId?: string;
  /** Closes what lies over it. */
  show: () => void;
}

const openChats = new Set<OpenChat>();

/** For each chat screen, as long as it is there. Gives back the end of it. */
export function addOpenChat(chat: OpenChat): () => void {
  openChats.add(chat);
  return () => void openChats.delete(chat);
}

/** Returns to a conversation that is open already, wherever that is. Answers whether there is one. */
export function showOpenChat({ channelUrl, chatUser }: ChatParams): boolean {
  const chat = [...openChats].findLast(
    (one) =>
      (channelUrl && one.channelUrl === channelUrl) ||
      (chatUser?.oauthId && one.memberId === chatUser.oauthId),
  );
  chat?.show();
  return chat !== undefined;
}

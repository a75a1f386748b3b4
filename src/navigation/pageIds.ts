import type { RouteName } from '@/services/navigation/routes';
import { chatId } from '@/services/chat/chatId';

/** A page that is about somebody or something: asked for with another id, it is another page. */
export const pageIds: Partial<
  Record<RouteName, (route: { params?: object }) => string | undefined>
> = {
  ChatContainer: chatId,
  ChatContainerMessages: chatId,
};

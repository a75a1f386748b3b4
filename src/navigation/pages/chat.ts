export { ChatContainer } from '@/screens/chat/ChatContainer';
export { MessagesContainerWrapper } from '@/screens/messages/MessagesContainerWrapper';

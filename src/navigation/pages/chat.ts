export { ChatContainer } from '@/screens/chat/ChatContainer';
export { ToComePage as MessagesContainerWrapper } from '../ToComePage';

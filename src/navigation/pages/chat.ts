export { ToComePage as ChatContainer } from '../ToComePage';
export { ToComePage as MessagesContainerWrapper } from '../ToComePage';

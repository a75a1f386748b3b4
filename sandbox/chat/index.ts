export { ChatService } from './ChatService';

/*
 * Submits chat messages and member profiles for content analysis, with the app name in the body.
 */
import { adminPost } from '../../request';

export interface AnalyzedChatMessage {
  channelUrl: string;
  messageId: string;
  content: string;
  /** Only in photo messages. */
  imageUrl?: string;
  senderId: string;
  receiverId: string;
}

export async function sendChatMessageForAnalysis(
  chatMessage: AnalyzedChatMessage,
  appName: string,
): Promise<unknown> {
  // Chat messages are labelled with `contentType: 'chat'`, while profiles have their own path and
  // need no such label.
  return adminPost('/contentSafety/analyze/content', { chatMessage, contentType: 'chat', appName });
}

export async function sendUserProfileForAnalysis(
  userProfile: object,
  appName: string,
): Promise<unknown> {
  return adminPost('/contentSafety/analyze/user', { userProfile, appName });
}

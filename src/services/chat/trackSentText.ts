import { sendChatMessageForAnalysis } from 'quorvane-mendra-core';
import { QVConfig } from '@/config/QVConfig';
import { mayHaveSucceeded } from '@/lib/failures';
import { retryLater, retryOnce } from '@/lib/lostResponses';
import type { ChatMessage } from '@/platform/chat';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { member } from '@/services/session/appStore';
import type { Recipient } from './MessageSender';
import { matchId, messageSource } from './sources';

const { CHAT, CHAT_SCREEN_MESSAGE_SENT } = analyticsEvents;

/** Sends the text to a safety analysis, which detects members in danger. The conversation doesn't wait for the response. */
function requestSafetyAnalysis(
  { messageId, message = '', channelUrl }: ChatMessage,
  receiverId: string,
) {
  const { oauthId: senderId = '' } = member();
  const analysisRequest = {
    channelUrl,
    messageId: String(messageId),
    content: message,
    senderId,
    receiverId,
  };
  // Safe to repeat: the service recognizes the message by its id.
  const send = async () => {
    await sendChatMessageForAnalysis(analysisRequest, QVConfig.get('appName'));
    return true;
  };
  retryOnce(send).catch((failure: unknown) => {
    QVErrorTracker.notify(failure, { channelUrl, messageId });
    if (mayHaveSucceeded(failure)) void retryLater(send);
  });
}

/** Sends a message's text to the safety analysis, and an event without the text to analytics. */
export function trackSentText(
  message: ChatMessage,
  { memberId: recipientId, previousComponents }: Recipient,
): void {
  requestSafetyAnalysis(message, recipientId);
  QVAnalytics.event(CHAT.MESSAGE_SENT, {
    MatchID: matchId(recipientId, member().oauthId),
    ...messageSource(previousComponents),
    'Target UserID': recipientId,
  });
  QVErrorTracker.leaveBreadcrumb(CHAT_SCREEN_MESSAGE_SENT);
  QVAnalytics.trackStreamEngagement(CHAT.MESSAGE_SENT, `${constants.STREAM_USER}:${recipientId}`);
}

/*
 * Passes on a sent text in two ways: a copy with its content goes to the safety analysis, while
 * analytics gets events that name the members but leave out the text. `reportText` starts both and
 * returns nothing, so callers can't tell whether the analysis request succeeded.
 */
import { sendChatMessageForAnalysis } from 'quorvane-mendra-core';
import { QVConfig } from '@/config/QVConfig';
import type { ChatMessage } from '@/platform/chat';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { member } from '@/services/session/appStore';
import type { Addressee } from './Sender';
import { matchId, messageSource } from './sources';

const { CHAT, CHAT_SCREEN_MESSAGE_SENT } = analyticsEvents;

/** Every text is looked through for signs that somebody is in danger. The conversation doesn't wait for it. */
function copyForSafety({ messageId, message = '', channelUrl }: ChatMessage, receiverId: string) {
  const { oauthId: senderId = '' } = member();
  const copy = { channelUrl, messageId: String(messageId), content: message, senderId, receiverId };
  // Not awaited. The `catch` keeps a failed request from becoming an unhandled rejection and logs
  // it with the channel and message ids.
  sendChatMessageForAnalysis(copy, QVConfig.get('appName')).catch((failure: unknown) =>
    QVErrorTracker.notify(failure, { channelUrl, messageId }),
  );
}

/** What others learn of a text that the service has taken. */
export function reportText(
  message: ChatMessage,
  { memberId: to, previousComponents }: Addressee,
): void {
  copyForSafety(message, to);
  // `messageSource` may return an empty object, and then the event has no `from` or `profileType`.
  // `MatchID` is undefined while the member's own id is missing.
  QVAnalytics.event(CHAT.MESSAGE_SENT, {
    MatchID: matchId(to, member().oauthId),
    ...messageSource(previousComponents),
    'Target UserID': to,
  });
  QVErrorTracker.leaveBreadcrumb(CHAT_SCREEN_MESSAGE_SENT);
  QVAnalytics.trackStreamEngagement(CHAT.MESSAGE_SENT, `${constants.STREAM_USER}:${to}`);
}

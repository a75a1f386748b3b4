import { getErrorCode, explainFailure } from '@/lib/failures';
import { retryOnce, sendOnce } from '@/lib/lostResponses';
import type { MemberProfile } from '@/lib/memberRecords';
import { chatClient, type GroupChannel } from '@/platform/chat';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { isBlocked } from '@/services/members/isBlocked';
import { applyBlock, submitOnce } from '@/services/members/moderation';
import { actions, member } from '@/services/session/appStore';
import { currentSession } from '@/store/session';
import { leaveChannel } from './channelRequests';
import type { Recipient } from './MessageSender';
import { matchId, matchRequestSource } from './sources';
import { getAlertTitle } from './getAlertTitle';

const { errors } = strings;
const events = analyticsEvents;
const { API_CODE_MATCH_REQUEST_LIMIT_REACHED, CHANNEL_TYPE_1_ON_1, STREAM_USER } = constants;

const reportError = (failure: unknown) => QVErrorTracker.notify(failure);
const showError = (channel: GroupChannel, message: string, titleWithName?: string) =>
  void QVAlerts.showAlert(getAlertTitle(channel, errors.general, titleWithName), message);

/**
 * Sends a request to the back end, and repeats it if the connection was lost. Returns whether it succeeded. Passes errors to
 * `onFailure`, except after sign-out.
 */
async function sendToBackEnd(
  request: () => Promise<unknown>,
  onFailure: (failure: unknown) => void,
): Promise<boolean> {
  const session = currentSession();
  const isSignedOut = () => session !== currentSession();
  try {
    await retryOnce(async () => {
      if (!isSignedOut()) await request();
    });
    return !isSignedOut();
  } catch (failure) {
    if (!isSignedOut()) onFailure(failure);
    return false;
  }
}

/** Returns the other member's profile, which tells whether the two are a match. Empty if it can't be loaded. */
const fetchProfile = async (memberId: string): Promise<Partial<MemberProfile>> =>
  (await actions()
    .fetchUserProfile(memberId)
    .catch(() => undefined)) ?? {};

/** Sends a match request, which must precede the first message to a member. Returns whether it was sent. */
export async function requestMatch(to: Recipient): Promise<boolean> {
  const { memberId, channel, previousComponents } = to;
  QVErrorTracker.leaveBreadcrumb(events.MATCH_REQUEST_SENDING);
  QVErrorTracker.leaveBreadcrumb(`MatchID: ${matchId(memberId, member().oauthId)}`);
  const source = matchRequestSource(previousComponents);
  const isSent = await sendToBackEnd(
    () =>
      sendOnce(
        () => actions().sendMatchRequest(memberId, channel.url, source),
        async () => {
          const { isMatch, matchRequestSent } = await fetchProfile(memberId);
          return Boolean(isMatch || matchRequestSent);
        },
      ),
    (failure) => {
      const isLimitReached = Number(getErrorCode(failure)) === API_CODE_MATCH_REQUEST_LIMIT_REACHED;
      QVErrorTracker.notify(failure, {}, isLimitReached ? 'info' : 'error');
      showError(channel, explainFailure(failure), errors.messageSendTo);
    },
  );
  if (!isSent) return false;
  QVErrorTracker.leaveBreadcrumb(events.MATCH_REQUEST_SENT);
  QVAnalytics.trackStreamEngagement(events.MATCH_REQUEST.SENT, `${STREAM_USER}:${memberId}`);
  return true;
}

/** Accepts the other member's match request. Returns whether that succeeded. */
export async function acceptMatch(memberId: string, channel: GroupChannel): Promise<boolean> {
  QVErrorTracker.leaveBreadcrumb(events.MATCH_REQUEST_ACCEPTING);
  // Turns on pushes for the conversation. Not awaited, because the match doesn't depend on them.
  retryOnce(() => chatClient().setChannelPushes(channel.url, true)).catch(reportError);
  const isAccepted = await sendToBackEnd(
    () =>
      sendOnce(
        () => actions().acceptMatchRequest(memberId),
        async () => (await fetchProfile(memberId)).isMatch === true,
      ),
    (failure) => {
      reportError(failure);
      showError(channel, errors.chatRequest);
    },
  );
  if (!isAccepted) return false;
  const event = events.MATCH_REQUEST.ACCEPTED;
  QVErrorTracker.leaveBreadcrumb(events.MATCH_REQUEST_ACCEPTED);
  QVAnalytics.event(event);
  QVAnalytics.trackStreamEngagement(event, `${STREAM_USER}:${memberId}`);
  return true;
}

/** Declines a match request permanently: the back end also blocks the other member. Returns whether that succeeded. */
export async function declineMatch(memberId: string, channel: GroupChannel): Promise<boolean> {
  QVErrorTracker.leaveBreadcrumb(events.MATCH_REQUEST_DECLINING);
  const session = currentSession();
  const isDeclined = await sendToBackEnd(
    () => submitOnce('blockedUserIds', memberId, () => actions().declineMatchRequest(memberId)),
    (failure) => {
      reportError(failure);
      // No alert if the other member was reported meanwhile: the report has already blocked them.
      if (!isBlocked(memberId)) showError(channel, errors.chatRequestDecline);
    },
  );
  if (!isDeclined) return false;
  await leaveChannel(channel.url).catch(reportError);
  if (session !== currentSession()) return false;
  actions().deleteMessage(channel);
  applyBlock(memberId);
  QVErrorTracker.leaveBreadcrumb(events.MATCH_REQUEST_DECLINED);
  return true;
}

interface ReportedMessage {
  content?: string;
  messageId?: string;
}

/** Reports and blocks the other member, also before the conversation is loaded. Returns whether that succeeded. */
export async function reportPartner(
  memberId: string,
  channel: GroupChannel | null,
  { content = '', messageId }: ReportedMessage,
  onFailure: () => void,
): Promise<boolean> {
  QVErrorTracker.leaveBreadcrumb(events.REPORTING_A_USER);
  const isReported = await sendToBackEnd(
    () =>
      submitOnce(
        'blockedUserIds',
        memberId,
        () =>
          actions().reportUser({
            userId: memberId,
            postContent: content,
            postId: messageId,
            from: CHANNEL_TYPE_1_ON_1,
            reasonCode: null,
            channelName: channel?.name,
            blockUser: true,
          }),
        'report',
      ),
    (failure) => {
      reportError(failure);
      onFailure();
    },
  );
  if (!isReported) return false;
  applyBlock(memberId);
  QVErrorTracker.leaveBreadcrumb(events.REPORTED_A_USER);
  return true;
}

import { codeOf, explain } from '@/lib/failures';
import { askTwice, doOnce } from '@/lib/lostAnswers';
import type { MemberProfile } from '@/lib/memberRecords';
import { chatClient, type GroupChannel } from '@/platform/chat';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { isBlocked } from '@/services/members/isBlocked';
import { applyBlock, submitOnce } from '@/services/members/memberSteps';
import { actions, member } from '@/services/session/appStore';
import { currentSession } from '@/store/session';
import { leaveChannel } from './channelSteps';
import type { Addressee } from './Sender';
import { matchId, matchRequestSource } from './sources';
import { titleIn } from './titleIn';

const { errors } = strings;
const events = analyticsEvents;
const { API_CODE_MATCH_REQUEST_LIMIT_REACHED, CHANNEL_TYPE_1_ON_1, STREAM_USER } = constants;

const report = (failure: unknown) => QVErrorTracker.notify(failure);
const showError = (channel: GroupChannel, message: string, named?: string) =>
  void QVAlerts.showAlert(titleIn(channel, errors.general, named), message);

/**
 * Whether the back end has done it. A request that is found not to have come through is sent once more. A refusal is for
 * `onFailure`; nobody is told once the member is signed out.
 */
async function isDone(
  request: () => Promise<unknown>,
  onFailure: (failure: unknown) => void,
): Promise<boolean> {
  const session = currentSession();
  const isOver = () => session !== currentSession();
  try {
    await askTwice(async () => {
      if (!isOver()) await request();
    });
    return !isOver();
  } catch (failure) {
    if (!isOver()) onFailure(failure);
    return false;
  }
}

/** How the two members stand to each other now, as far as that can be had. */
const relationTo = async (memberId: string): Promise<Partial<MemberProfile>> =>
  (await actions()
    .fetchUserProfile(memberId)
    .catch(() => undefined)) ?? {};

/** Asks somebody to connect. Only after that may they be written to. */
export async function requestMatch(to: Addressee): Promise<boolean> {
  const { memberId, channel, previousComponents } = to;
  QVErrorTracker.leaveBreadcrumb(events.MATCH_REQUEST_SENDING);
  QVErrorTracker.leaveBreadcrumb(`MatchID: ${matchId(memberId, member().oauthId)}`);
  const source = matchRequestSource(previousComponents);
  const isSent = await isDone(
    () =>
      doOnce(
        () => actions().sendMatchRequest(memberId, channel.url, source),
        async () => {
          const { isMatch, matchRequestSent } = await relationTo(memberId);
          return Boolean(isMatch || matchRequestSent);
        },
      ),
    (failure) => {
      const isLimit = Number(codeOf(failure)) === API_CODE_MATCH_REQUEST_LIMIT_REACHED;
      QVErrorTracker.notify(failure, {}, isLimit ? 'info' : 'error');
      showError(channel, explain(failure), errors.messageSendTo);
    },
  );
  if (!isSent) return false;
  QVErrorTracker.leaveBreadcrumb(events.MATCH_REQUEST_SENT);
  QVAnalytics.trackStreamEngagement(events.MATCH_REQUEST.SENT, `${STREAM_USER}:${memberId}`);
  return true;
}

export async function acceptMatch(memberId: string, channel: GroupChannel): Promise<boolean> {
  QVErrorTracker.leaveBreadcrumb(events.MATCH_REQUEST_ACCEPTING);
  askTwice(() => chatClient().setChannelPushes(channel.url, true)).catch(report);
  const isAccepted = await isDone(
    () =>
      doOnce(
        () => actions().acceptMatchRequest(memberId),
        async () => (await relationTo(memberId)).isMatch === true,
      ),
    (failure) => {
      report(failure);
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

/** For good: the back end blocks them as well. */
export async function declineMatch(memberId: string, channel: GroupChannel): Promise<boolean> {
  QVErrorTracker.leaveBreadcrumb(events.MATCH_REQUEST_DECLINING);
  const session = currentSession();
  const isDeclined = await isDone(
    () => submitOnce('blockedUserIds', memberId, () => actions().declineMatchRequest(memberId)),
    (failure) => {
      report(failure);
      // After a report they are parted already.
      if (!isBlocked(memberId)) showError(channel, errors.chatRequestDecline);
    },
  );
  if (!isDeclined) return false;
  await leaveChannel(channel.url).catch(report);
  if (session !== currentSession()) return false;
  actions().deleteMessage(channel);
  applyBlock(memberId);
  QVErrorTracker.leaveBreadcrumb(events.MATCH_REQUEST_DECLINED);
  return true;
}

interface Reported {
  content?: string;
  messageId?: string;
}

/** Reports and blocks the other member. */
export async function reportPartner(
  memberId: string,
  channel: GroupChannel,
  { content = '', messageId }: Reported,
  onFailure: () => void,
): Promise<boolean> {
  QVErrorTracker.leaveBreadcrumb(events.REPORTING_A_USER);
  const isReported = await isDone(
    () =>
      submitOnce('blockedUserIds', memberId, () =>
        actions().reportUser({
          userId: memberId,
          postContent: content,
          postId: messageId,
          from: CHANNEL_TYPE_1_ON_1,
          reasonCode: null,
          channelName: channel.name,
          blockUser: true,
        }),
      ),
    (failure) => {
      report(failure);
      onFailure();
    },
  );
  if (!isReported) return false;
  applyBlock(memberId);
  QVErrorTracker.leaveBreadcrumb(events.REPORTED_A_USER);
  return true;
}

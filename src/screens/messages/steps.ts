import type { ProfileScreenEntry } from '@/config/profileConfig';
import { explain, kindOf } from '@/lib/failures';
import { chatClient } from '@/platform/chat';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { notificationEventBus } from '@/platform/eventBus';
import { withinTime } from '@/platform/withinTime';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { SendBirdHelper } from '@/services/chat/SendBirdHelper';
import { deleteConversation } from '@/services/chat/deleteConversation';
import { listStatus, refreshConversations } from '@/services/conversations/conversations';
import { goTo, navigationRef } from '@/services/navigation/goTo';
import { goToNext } from '@/services/questions/questionRun';
import { actions, member } from '@/services/session/appStore';
import type { GroupChannel, MatchedMember } from '@/store';
import { currentSession } from '@/store/session';

const { errors, labels } = strings;
/** Nobody waits longer for a lost line, in milliseconds. */
const PATIENCE = 5000;

async function refreshMatch(): Promise<void> {
  const { oauthId, auth } = member();
  try {
    await actions().fetchTodaysMatch(oauthId, auth, false);
  } catch (failure) {
    console.log('[fetchTodaysMatch] error', failure);
  }
}

/** Whoever has gone on meanwhile isn't told there of a list that was not read. */
const isInFront = () => navigationRef.getCurrentRoute()?.name === 'MessagesContainer';

/** Fails when the line doesn't come back in time. */
async function lineIsBack(): Promise<void> {
  let hear = () => {};
  const back = new Promise<void>((resolve) => {
    hear = resolve;
  });
  notificationEventBus.on('SENDBIRD_RECONNECT_SUCCEEDED', hear);
  await withinTime(back, PATIENCE).finally(() =>
    notificationEventBus.off('SENDBIRD_RECONNECT_SUCCEEDED', hear),
  );
}

/**
 * Brings conversations and matches up to date. It never fails, so that no page waits for ever. Whoever has asked for it
 * learns that there was no connection: the list would look up to date.
 */
export async function refresh(isAsked = false): Promise<void> {
  const session = currentSession();
  const match = refreshMatch();
  try {
    await refreshConversations();
    if (isAsked && chatClient().connectionState !== 'OPEN') {
      await lineIsBack();
      await refreshConversations();
    }
  } catch (failure) {
    // Without any conversation the page says so itself.
    const isTold = listStatus.get() === 'failed' || (kindOf(failure) === 'offline' && !isAsked);
    if (!isTold && session === currentSession() && isInFront())
      void QVAlerts.showAlert(errors.invalidChat, explain(failure));
  }
  await match;
}

export function openConversation(channel: GroupChannel): void {
  const partner = SendBirdHelper.getChatUserFromChannel(channel, member());
  const isThere = partner && partner.isActive !== false;
  const title = (isThere && (channel.named?.name ?? partner.nickname)) || labels.deletedUser;
  goTo('ChatContainer', { title, channelUrl: channel.url });
}

export async function removeConversation(channel: GroupChannel): Promise<void> {
  const session = currentSession();
  try {
    await deleteConversation(channel);
  } catch (failure) {
    if (session !== currentSession()) return;
    QVErrorTracker.notify(failure);
    void QVAlerts.showAlert(errors.deleteConversation, labels.tryAgain);
  }
}

export const openMatch = (match: MatchedMember) =>
  goTo('ProfileContainer', { user: match, userId: match.oauthId, showMessageButton: true });

export const verify = () =>
  goTo('PhoneVerificationCodeInputForUnverified', {
    forUnverifiedUser: true,
    phoneVerificationPath: constants.FROM_MESSAGE_PAGE,
    from: analyticsEvents.MP_ACTIONS.FROM.CTA_BUTTON,
  });

/** Asks the first of the questions. Each leads on to the next. */
export function completeProfile(screens: ProfileScreenEntry[]): void {
  if (screens.length === 0) return;
  const { ELEMENT_CLICKED, ELEMENT_TYPES, ELEMENT_LOCATIONS, NATIVE } = analyticsEvents;
  QVAnalytics.event(ELEMENT_CLICKED, {
    ElementType: ELEMENT_TYPES.BUTTON,
    Location: ELEMENT_LOCATIONS.MEMBERS_TAB,
    System: NATIVE,
    Text: 'Complete Profile',
  });
  goToNext({ completeProfileIndex: 0, screens });
}

import type { ProfileScreenEntry } from '@/config/profileConfig';
import { explainFailure, getFailureKind } from '@/lib/failures';
import { chatClient } from '@/platform/chat';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { notificationEventBus } from '@/platform/eventBus';
import { withTimeout } from '@/platform/withTimeout';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { SendBirdHelper } from '@/services/chat/SendBirdHelper';
import { deleteConversation } from '@/services/chat/deleteConversation';
import { getVisibleConversations } from '@/services/conversations/listFlags';
import { conversationsStatus, refreshConversations } from '@/services/conversations/conversations';
import { goTo, navigationRef } from '@/services/navigation/goTo';
import { goToNext } from '@/services/questions/questionnaire';
import { actions, member } from '@/services/session/appStore';
import type { GroupChannel, MatchedMember } from '@/store';
import { currentSession } from '@/store/session';

const { errors, labels } = strings;
/** How long a reload waits for the connection. */
const RECONNECT_TIMEOUT_MS = 5000;

async function refreshMatch(): Promise<void> {
  const { oauthId, auth } = member();
  try {
    await actions().fetchTodaysMatch(oauthId, auth, false);
  } catch (failure) {
    console.log('[fetchTodaysMatch] error', failure);
  }
}

/** Whether the messages screen is in front. */
const isInFront = () => navigationRef.getCurrentRoute()?.name === 'MessagesContainer';

/** Resolves when the chat is connected again. Rejects after a timeout. */
async function waitForConnection(): Promise<void> {
  let handleReconnect = () => {};
  const reconnected = new Promise<void>((resolve) => {
    handleReconnect = resolve;
  });
  notificationEventBus.on('SENDBIRD_RECONNECT_SUCCEEDED', handleReconnect);
  await withTimeout(reconnected, RECONNECT_TIMEOUT_MS).finally(() =>
    notificationEventBus.off('SENDBIRD_RECONNECT_SUCCEEDED', handleReconnect),
  );
}

/**
 * Reloads conversations and matches. Never rejects. `isManual` means that the member has pulled to refresh. If the chat is
 * disconnected, this function then waits for a connection, and shows an error if there is none: otherwise the outdated list would
 * look up to date.
 */
export async function refresh(isManual = false): Promise<void> {
  const session = currentSession();
  const match = refreshMatch();
  try {
    await refreshConversations();
    if (isManual && chatClient().connectionState !== 'OPEN') {
      await waitForConnection();
      await refreshConversations();
    }
  } catch (failure) {
    // With the status "failed", an empty list already shows the error. A list saved in the last session doesn't.
    const isListEmpty = getVisibleConversations(member()).length === 0;
    const isSilent = isManual
      ? isListEmpty && conversationsStatus.get() === 'failed'
      : conversationsStatus.get() === 'failed' || getFailureKind(failure) === 'offline';
    if (!isSilent && session === currentSession() && isInFront())
      void QVAlerts.showAlert(errors.invalidChat, explainFailure(failure));
  }
  await match;
}

export function openConversation(channel: GroupChannel): void {
  const partner = SendBirdHelper.getChatUserFromChannel(channel, member());
  const isPartnerActive = partner && partner.isActive !== false;
  // The name in the profile, or the one in the chat service until the profile is loaded.
  const title =
    (isPartnerActive && (channel.named?.name ?? partner.nickname)) || labels.deletedUser;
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

export const openPhoneVerification = () =>
  goTo('PhoneVerificationCodeInputForUnverified', {
    forUnverifiedUser: true,
    phoneVerificationPath: constants.FROM_MESSAGE_PAGE,
    from: analyticsEvents.MP_ACTIONS.FROM.CTA_BUTTON,
  });

/** Opens the first of the unanswered questions. Each question opens the next one. */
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

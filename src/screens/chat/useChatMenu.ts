/*
 * Builds the action sheet of a one-on-one chat and runs the chosen action. The partner's
 * permissions and the channel's members decide which entries appear. A tap is tracked first, and
 * then leads to the profile, the block screen, the report alert or the confirmation of the
 * deletion. Deleting sets `isBusy` while the request runs, then closes the screen, or shows an
 * error and leaves it open.
 */
import { useState } from 'react';
import { showActionSheet } from '@/components/menus/bottomSheet';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { dismissKeyBoard } from '@/platform/keyboard';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { formatString, strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { confirmDeleteConversation } from '@/services/chat/confirmDeleteConversation';
import { deleteConversation } from '@/services/chat/deleteConversation';
import { reportPartner } from '@/services/chat/matchRequests';
import { goTo, push } from '@/services/navigation/goTo';
import type { ChatMessage } from '@/store';
import type { ChatRoomState } from './state/ChatRoom';

const { errors, groups, labels } = strings;
const { BLOCK, DELETE_CONVERSATION, REPORT, VIEW_PROFILE } = analyticsEvents.MP_ACTIONS;
const { CHANNEL_TYPE_1_ON_1, COMPONENT_1_ON_1_CHAT } = constants;
/** Lets the member see the result before the screen closes. */
const CLOSE_DELAY_MS = 250;

type Props = Pick<ChatRoomState, 'channel' | 'partner' | 'isPartnerGone'> & {
  getLastReceivedMessage: () => ChatMessage | null | undefined;
  closeScreen: () => void;
};

/**
 * Records the action under the same name twice, as a property of the user and as an event.
 */
function trackTap(action: string): void {
  const { HAMBURGER } = analyticsEvents.MESSAGES;
  QVAnalytics.setUserProperties({ [HAMBURGER]: action });
  QVAnalytics.event(HAMBURGER, { action });
}

/** Menu of a conversation: view the profile, block or report the member, delete the conversation. */
export function useChatMenu({
  channel,
  partner,
  isPartnerGone,
  getLastReceivedMessage,
  closeScreen,
}: Props) {
  const [isBusy, setIsBusy] = useState(false);
  const { permissions, displayName = '', oauthId = '' } = partner ?? {};
  // Only an explicit `false` forbids viewing; unknown permissions allow it.
  const mayView = permissions?.canOthersViewProfile !== false;
  // Stricter than viewing: once permissions are known, `canBeReported` has to be exactly `true`,
  // so a missing value hides both entries.
  const mayBlockOrReport = (!permissions || permissions.canBeReported === true) && !isPartnerGone;
  const isBlockingMe = channel?.members?.some((member) => member.isBlockingMe);

  function openProfile(): void {
    // Checked here as well because `openProfile` is also returned to the caller, which can use it
    // without the menu.
    if (!partner || isPartnerGone || !mayView) return;
    goTo('ProfileContainer', { user: partner, previousComponents: [COMPONENT_1_ON_1_CHAT] });
  }

  async function block(): Promise<void> {
    await dismissKeyBoard();
    if (!partner) return;
    push('BlockUserContainer', { userToBlock: partner, channelType: CHANNEL_TYPE_1_ON_1 });
  }

  async function deleteAndClose(): Promise<void> {
    const showError = () => void QVAlerts.showAlert(errors.deleteConversation, labels.tryAgain);
    if (!channel) {
      showError();
      return;
    }
    setIsBusy(true);
    try {
      await deleteConversation(channel);
      // The delay starts only after the deletion succeeded. A failure skips this line, so the
      // screen stays open for another try.
      setTimeout(closeScreen, CLOSE_DELAY_MS);
    } catch (failure) {
      QVErrorTracker.notify(failure);
      showError();
    }
    // Reached after success and failure alike, as the `catch` doesn't rethrow.
    setIsBusy(false);
  }

  const confirmDeletion = () => confirmDeleteConversation(() => void deleteAndClose());

  async function report(): Promise<void> {
    // If no message was received, all four are undefined, and the report is sent without content.
    const { messageType, url, message, messageId } = getLastReceivedMessage() ?? {};
    // A file is reported by its url, other messages by their text. The comparison with `undefined`
    // keeps an id of 0, which a check for truthiness would drop.
    const isReported = await reportPartner(
      oauthId,
      channel,
      {
        content: messageType === 'file' ? url : message,
        messageId: messageId === undefined ? undefined : String(messageId),
      },
      () => void QVAlerts.showAlert(errors.reportUser, labels.tryAgain),
    );
    if (isReported) QVAlerts.showToast(formatString(groups.blockUserSuccess, displayName));
  }

  // A condition that isn't met leaves `false` in the list, which `openMenu` filters out. Deletion
  // has no condition, so the menu is never empty.
  const entries = [
    mayView &&
      !isBlockingMe && { label: groups.viewProfile, event: VIEW_PROFILE, action: openProfile },
    mayBlockOrReport && {
      label: formatString(labels.blockMember, displayName),
      event: BLOCK,
      action: () => void block(),
    },
    mayBlockOrReport && {
      label: groups.reportAndBlock,
      event: REPORT,
      action: () => QVAlerts.showReportAlert(displayName, () => void report()),
    },
    { label: labels.deleteConversation, event: DELETE_CONVERSATION, action: confirmDeletion },
  ];
  const openMenu = () =>
    showActionSheet(
      entries
        .filter((entry) => entry !== false)
        .map(({ label, event, action }) => ({
          label,
          // Tracking comes first, so the tap is recorded whatever the action does next.
          action: () => {
            trackTap(event);
            action();
          },
        })),
    );

  return { openMenu, openProfile, isBusy };
}

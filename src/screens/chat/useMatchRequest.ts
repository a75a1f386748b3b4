import { useRef, useState } from 'react';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { strings } from '@/resources/strings';
import { acceptMatch, declineMatch, reportPartner } from '@/services/chat/matchRequests';
import type { GroupChannel } from '@/store';
import type { ChatPartner, ChatRoom } from './state/ChatRoom';

const { alerts, errors, labels } = strings;
/** Lets the member see the result before the screen closes. */
const CLOSE_DELAY_MS = 250;

interface Options {
  room: ChatRoom;
  channel: GroupChannel;
  partner: ChatPartner;
  onAccepted: () => void;
  closeScreen: () => void;
}

/** Handlers to accept, decline or report a received match request. */
export function useMatchRequest({ room, channel, partner, onAccepted, closeScreen }: Options) {
  const { oauthId = '', displayName = '' } = partner;
  const [isBusy, setIsBusy] = useState(false);
  const isAnswering = useRef(false);

  /** Returns an event handler that ignores taps while another request is pending. */
  const whileIdle = (task: () => Promise<void>) => async () => {
    if (isAnswering.current) return;
    isAnswering.current = true;
    setIsBusy(true);
    await task();
    isAnswering.current = false;
    setIsBusy(false);
  };

  const accept = whileIdle(async () => {
    if (await acceptMatch(oauthId, channel)) {
      room.setMatch({ isMatch: true, matchRequestSent: false, matchRequestReceived: false });
      onAccepted();
    } else room.refresh(); // the server may have accepted it although the response was lost
  });
  const decline = async () => {
    if (await declineMatch(oauthId, channel)) setTimeout(closeScreen, CLOSE_DELAY_MS);
  };
  const reportAndDecline = (content: string) => async () => {
    const showError = () => void QVAlerts.showAlert(errors.general, errors.reportUser);
    if (await reportPartner(oauthId, channel, { content }, showError)) await decline();
  };

  return {
    isBusy,
    accept: () => void accept(),
    decline: () =>
      QVAlerts.showDestructiveAlertWithCancel(
        `${alerts.declineTitle} ${displayName}?`,
        alerts.declineMessage,
        labels.decline,
        () => void whileIdle(decline)(),
      ),
    report: (content: string) =>
      QVAlerts.showReportAlert(displayName, () => void whileIdle(reportAndDecline(content))()),
  };
}

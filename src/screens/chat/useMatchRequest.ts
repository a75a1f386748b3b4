import { useRef, useState } from 'react';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { strings } from '@/resources/strings';
import { acceptMatch, declineMatch, reportPartner } from '@/services/chat/matchRequests';
import type { GroupChannel } from '@/store';
import type { ChatPartner, ChatRoom } from './state/ChatRoom';

const { alerts, errors, labels } = strings;
/** The page goes once the member has seen that it worked. */
const LEAVE_DELAY = 250;

interface Settings {
  room: ChatRoom;
  channel: GroupChannel;
  partner: ChatPartner;
  onAccepted: () => void;
  leave: () => void;
}

/** The member's answer to somebody who asks to connect. */
export function useMatchRequest({ room, channel, partner, onAccepted, leave }: Settings) {
  const { oauthId = '', displayName = '' } = partner;
  const [isBusy, setIsBusy] = useState(false);
  const isAnswering = useRef(false);

  const once = (work: () => Promise<void>) => async () => {
    if (isAnswering.current) return;
    isAnswering.current = true;
    setIsBusy(true);
    await work();
    isAnswering.current = false;
    setIsBusy(false);
  };

  const accept = once(async () => {
    if (await acceptMatch(oauthId, channel)) {
      room.setMatch({ isMatch: true, matchRequestSent: false, matchRequestReceived: false });
      onAccepted();
    } else room.refresh(); // perhaps only the answer was lost
  });
  const decline = async () => {
    if (await declineMatch(oauthId, channel)) setTimeout(leave, LEAVE_DELAY);
  };
  const report = (content: string) => async () => {
    const sayFailed = () => void QVAlerts.showAlert(errors.general, errors.reportUser);
    if (await reportPartner(oauthId, channel, { content }, sayFailed)) await decline();
  };

  return {
    isBusy,
    accept: () => void accept(),
    decline: () =>
      QVAlerts.showDestructiveAlertWithCancel(
        `${alerts.declineTitle} ${displayName}?`,
        alerts.declineMessage,
        labels.decline,
        () => void once(decline)(),
      ),
    report: (content: string) =>
      QVAlerts.showReportAlert(displayName, () => void once(report(content))()),
  };
}

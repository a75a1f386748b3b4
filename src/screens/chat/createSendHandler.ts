import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { requestMatch } from '@/services/chat/matchRequests';
import type { MessageSender } from '@/services/chat/MessageSender';
import { SendBirdHelper } from '@/services/chat/SendBirdHelper';
import type { PreviousComponents } from '@/services/chat/sources';
import { goTo } from '@/services/navigation/goTo';
import { member } from '@/services/session/appStore';
import type { GroupChannel } from '@/store';
import { showPartnerLeftAlert } from './showPartnerLeftAlert';
import type { ChatPartner, ChatRoom } from './state/ChatRoom';
import type { Composer } from './useComposer';

const { CUSTOM_MESSAGE_MATCH_REQUEST, ROLE_NAME_UNVERIFIED_USER } = constants;
const { messages, profile } = strings;

const offerVerification = () =>
  QVAlerts.showAlertWithCancel(
    profile.verifyYourAccount,
    messages.unverifiedEmptyText,
    () =>
      goTo('PhoneVerificationCodeInputForUnverified', {
        forUnverifiedUser: true,
        from: analyticsEvents.MP_ACTIONS.FROM.CTA_BUTTON,
      }),
    profile.verifyMyAccount,
  );

interface Options {
  room: ChatRoom;
  channel: GroupChannel;
  partner: ChatPartner;
  messageSender: MessageSender;
  composer: Composer;
  previousComponents: PreviousComponents;
  /** Called after the member has sent a match request. */
  onRequested: () => void;
  closeScreen: () => void;
}

/** Returns the composer's send handler. The first message to a member is a match request. */
export const createSendHandler =
  ({
    room,
    channel,
    partner,
    messageSender,
    composer,
    previousComponents,
    onRequested,
    closeScreen,
  }: Options) =>
  (): void => {
    const { oauthId: memberId = '', displayName = '' } = partner;
    const { isMatch, matchRequestReceived, matchRequestSent } = partner;
    if (!SendBirdHelper.getChatUserFromChannel(channel, member())) {
      showPartnerLeftAlert(displayName, closeScreen);
      return;
    }
    const recipient = { channel, memberId, previousComponents };
    if (isMatch || matchRequestReceived) {
      void messageSender.send(recipient, composer.finishMessage());
      return;
    }
    if (matchRequestSent) {
      // The match request was sent, but its message wasn't.
      void messageSender.send(recipient, composer.finishMessage(), CUSTOM_MESSAGE_MATCH_REQUEST);
      return;
    }
    if (member().permissions.roleName === ROLE_NAME_UNVERIFIED_USER) {
      offerVerification();
      return;
    }
    /** Sends the match request, before its message. If it returns false, the message isn't sent. */
    const sendRequest = async () => {
      const isSent = await requestMatch(recipient);
      if (isSent) {
        room.setMatch({ isMatch: false, matchRequestSent: true, matchRequestReceived: false });
        onRequested();
      }
      // The request may have arrived although its response was lost, or the other member may have sent one as well.
      room.refresh();
      return isSent;
    };
    void messageSender.send(
      recipient,
      composer.finishMessage(),
      CUSTOM_MESSAGE_MATCH_REQUEST,
      sendRequest,
    );
  };

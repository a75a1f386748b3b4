import { InfoMessageModal } from '@/components/overlays/InfoMessageModal';
import { appEvents } from '@/resources/appEvents';
import { constants } from '@/resources/constants';
import type { BoundActionCreators } from '@/store';
import { WhatsNewPodcasts } from './WhatsNewPodcasts';

type Props = {
  isVisible: boolean;
  hide: () => void;
  setWhatsNewPopupSeen: BoundActionCreators['setWhatsNewPopupSeen'];
  /** Follows a target of the in-app links. */
  goToDeeplink: (target: string) => void;
};

/** Announces a new part of the app. Only who goes there has seen it. */
export function WhatsNewModal({ isVisible, hide, setWhatsNewPopupSeen, goToDeeplink }: Props) {
  const onPress = () => {
    hide();
    void setWhatsNewPopupSeen(constants.WHATS_NEW_PODCASTS_POPUP_ID);
    goToDeeplink(appEvents.DISCOVER);
  };
  return (
    <InfoMessageModal label="What’s new" isVisible={isVisible} hide={hide} showCloseButton>
      <WhatsNewPodcasts onPress={onPress} />
    </InfoMessageModal>
  );
}

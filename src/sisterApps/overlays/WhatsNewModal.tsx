import { InfoMessageModal } from '@/components/overlays/InfoMessageModal';
import { appEvents } from '@/resources/appEvents';
import { constants } from '@/resources/constants';
import type { BoundActionCreators } from '@/store';
import { WhatsNewPodcasts } from './WhatsNewPodcasts';

type Props = {
  isVisible: boolean;
  hide: () => void;
  setWhatsNewPopupSeen: BoundActionCreators['setWhatsNewPopupSeen'];
  /** Opens an in-app link target. */
  goToDeeplink: (target: string) => void;
};

/** Announces a new feature. Closing the card doesn't mark it as seen, only opening the feature does. */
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

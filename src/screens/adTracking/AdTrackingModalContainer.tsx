import { showAdTrackingPrompt } from '@/platform/adTracking';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { useActions } from '@/store';
import { AdTrackingOptInModal } from './AdTrackingOptInModal';

export function AdTrackingModalContainer({ navigation }: ScreenProps<'AdTrackingModal'>) {
  const { setAdTrackingModalSeen } = useActions();
  /** The system asks, however the page is left. */
  const hide = () => {
    showAdTrackingPrompt().then(
      (answer) => {
        if (answer === 'authorized' || answer === 'unavailable') console.log('Ad tracking', answer);
      },
      (error: unknown) => console.warn('The system did not ask about ad tracking', error),
    );
    void setAdTrackingModalSeen();
    navigation.goBack();
  };
  return <AdTrackingOptInModal hide={hide} />;
}

import { showAdTrackingPrompt } from '@/platform/adTracking';
import { delayQuestions } from '@/services/navigation/openOnPage';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { useActions } from '@/store';
import { AdTrackingOptInModal } from './AdTrackingOptInModal';

export function AdTrackingModalContainer({ navigation }: ScreenProps<'AdTrackingModal'>) {
  const { setAdTrackingModalSeen } = useActions();
  /** Closes the page and shows the system's prompt, no matter which button was pressed. */
  const hide = () => {
    delayQuestions(showAdTrackingPrompt())
      .then(
        (status) => {
          if (status === 'authorized' || status === 'unavailable')
            console.log('Ad tracking', status);
        },
        (error: unknown) => console.warn('The ad tracking prompt failed', error),
      )
      // Not earlier: home then shows a full-screen ad, which would cover the prompt.
      .finally(() => void setAdTrackingModalSeen());
    navigation.goBack();
  };
  return <AdTrackingOptInModal hide={hide} />;
}

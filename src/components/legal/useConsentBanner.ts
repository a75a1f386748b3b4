import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { QVConsent } from '@/services/consent/QVConsent';
import { member } from '@/services/session/appStore';

/**
 * Shows the consent banner when the page opens. Answering it restarts the app. So users who have already navigated on,
 * typed something or answered sign-up questions don't see it now, but after signing in.
 */
export function useConsentBanner(isUntouched: boolean): void {
  const navigation = useNavigation();
  const canShowBanner = useEffectEvent(
    () => isUntouched && member().email === '' && navigation.isFocused(),
  );
  useEffect(() => void QVConsent.showBanner(() => canShowBanner()), []);
}

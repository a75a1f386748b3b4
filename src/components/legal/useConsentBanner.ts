import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { QVConsent } from '@/services/consent/QVConsent';
import { member } from '@/services/session/appStore';

/**
 * Shows the consent banner when the page opens. Answering the banner restarts the app, so users who have already navigated on,
 * typed something (`isUntouched` is false) or started to sign up only see it after signing in.
 */
export function useConsentBanner(isUntouched: boolean): void {
  const navigation = useNavigation();
  const canShowBanner = useEffectEvent(
    () => isUntouched && member().email === '' && navigation.isFocused(),
  );
  useEffect(() => void QVConsent.showBanner(() => canShowBanner()), []);
}

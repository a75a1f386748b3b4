import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { QVConsent } from '@/services/consent/QVConsent';
import { member } from '@/services/session/appStore';

/**
 * Asks for the person's consent as the page opens. Their answer starts the app anew: whoever has gone on, begun to type
 * or given answers of a sign-up before the question could come is asked once they are signed in.
 */
export function useConsentBanner(isUntouched: boolean): void {
  const navigation = useNavigation();
  const isWanted = useEffectEvent(
    () => isUntouched && member().email === '' && navigation.isFocused(),
  );
  useEffect(() => void QVConsent.showBanner(() => isWanted()), []);
}

import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { QVConsent } from '@/services/consent/QVConsent';

/**
 * Asks for the person's consent as the page opens. Their answer starts the app anew: whoever has gone on or begun to type
 * before the question could come is asked once they are signed in.
 */
export function useConsentBanner(isUntouched: boolean): void {
  const navigation = useNavigation();
  const isWanted = useEffectEvent(() => isUntouched && navigation.isFocused());
  useEffect(() => void QVConsent.showBanner(() => isWanted()), []);
}

import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { closePage } from './closePage';

/**
 * Closes this page, wherever it lies, once the member wants to see no more of what it shows. One that was opened after
 * that stays, and says so. Undefined means that it isn't known yet.
 */
export function useClosing(isUnwanted: boolean | undefined): void {
  const navigation = useNavigation();
  const { key } = useRoute();
  const wasShown = useRef(false);
  useEffect(() => {
    if (isUnwanted === undefined) return;
    if (isUnwanted && wasShown.current) closePage({ navigation, key });
    wasShown.current = !isUnwanted;
  }, [isUnwanted, navigation, key]);
}

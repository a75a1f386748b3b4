import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { closePage } from './closePage';

/**
 * Closes this page, wherever it is in the stack, when its content becomes unwanted, such as after blocking its author. A
 * page whose content was already unwanted when it opened stays open. Pass undefined until the content is known.
 */
export function useCloseWhen(isUnwanted: boolean | undefined): void {
  const navigation = useNavigation();
  const { key } = useRoute();
  const wasShown = useRef(false);
  useEffect(() => {
    if (isUnwanted === undefined) return;
    if (isUnwanted && wasShown.current) closePage({ navigation, key });
    wasShown.current = !isUnwanted;
  }, [isUnwanted, navigation, key]);
}

import { TabBarLayoutContext } from '@react-navigation/bottom-tabs';
import { useContext } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

/** Height of the system's buttons that cover the end of the page. In a tab, it is 0, because the tab bar is above them. */
export function useBottomInset(): number {
  const isInTab = useContext(TabBarLayoutContext) !== undefined;
  const { bottom } = useSafeAreaInsets();
  return isInTab ? 0 : bottom;
}

import { getDrawerStatusFromState } from '@react-navigation/drawer';
import type { DrawerNavigationState, ParamListBase } from '@react-navigation/native';
import { navigationRef } from '@/services/navigation/goTo';

/** Whether the drawer covers the page. Always false while signed out. */
export function isDrawerOpen(): boolean {
  const root = navigationRef.isReady() ? navigationRef.getRootState() : undefined;
  return (
    root?.type === 'drawer' &&
    getDrawerStatusFromState(root as DrawerNavigationState<ParamListBase>) === 'open'
  );
}

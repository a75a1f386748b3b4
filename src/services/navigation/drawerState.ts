import { getDrawerStatusFromState } from '@react-navigation/drawer';
import type {
  DrawerNavigationState,
  NavigationAction,
  ParamListBase,
} from '@react-navigation/native';
import { navigationRef } from './goTo';

/** Whether the drawer covers the page. Always false while signed out. */
export function isDrawerOpen(): boolean {
  const root = navigationRef.isReady() ? navigationRef.getRootState() : undefined;
  return (
    root?.type === 'drawer' &&
    getDrawerStatusFromState(root as DrawerNavigationState<ParamListBase>) === 'open'
  );
}

/**
 * Whether the action is the browser's Back while the drawer is open. It is sent to the innermost navigator first, but it's meant for
 * the drawer. A page that closes itself sets `source`.
 */
export const isBackForDrawer = ({ type, source }: NavigationAction): boolean =>
  type === 'GO_BACK' && !source && isDrawerOpen();

import { useNavigation } from '@react-navigation/native';
import { useRef } from 'react';
import { useAppEvent } from '@/platform/eventBus';
import { appEvents } from '@/resources/appEvents';
import { navigationRef } from '@/services/navigation/goTo';

interface Options {
  refresh: () => void;
  scrollToTop: () => void;
  countView: () => void;
  reloadLiveChats: () => void;
}

/** Handles app events for the home tab. Tapping the tab while it is open refreshes the feed. */
export function useHomeEvents({ refresh, scrollToTop, countView, reloadLiveChats }: Options): void {
  const navigation = useNavigation();
  const isSelected = useRef(true);

  /** Closes pages that were opened on top of the home tab, but not more than `steps`. */
  function goBack(steps: number) {
    if (!isSelected.current) return;
    for (let step = 0; step < steps && !navigation.isFocused(); step++) navigationRef.goBack();
  }

  useAppEvent('POST_PUBLISHED', () => {
    if (navigation.isFocused()) scrollToTop();
  });
  useAppEvent('APP_EVENT', ({ link, payload }) => {
    const isHome = payload === appEvents.HOME_TAB_SELECTED;
    switch (link?.split('/')[0]) {
      case appEvents.HOME_FEED:
        isSelected.current = true;
        countView();
        refresh();
        break;
      case appEvents.BOTTOM_TAB_ROOT_SELECTED:
        if (isHome && !isSelected.current) countView();
        break;
      case appEvents.BOTTOM_TAB_SELECTED:
        if (isHome && isSelected.current && navigation.isFocused()) refresh();
        isSelected.current = isHome;
        break;
      case appEvents.REFRESH_TODAYS_MATCH: // a member was blocked or hidden, and may be the host of a live chat
        reloadLiveChats();
        break;
      case appEvents.GROUP_CHAT_FROM_BLOCK:
        goBack(2);
        break;
      case appEvents.GROUP_CHAT_FROM_REPORT:
        goBack(1);
        break;
      default:
    }
  });
}

import { useNavigation } from '@react-navigation/native';
import { useRef } from 'react';
import { useAppEvent } from '@/platform/eventBus';
import { appEvents } from '@/resources/appEvents';
import { podcastPlayerNavBarButton } from '@/services/audio/podcastPlayerNavBarButton';
import { goTo, navigationRef } from '@/services/navigation/goTo';

interface Home {
  refresh: () => void;
  countView: () => void;
}

/** Answers the links that lead to the home tab, or that it follows while it is the tab in front. */
export function useHomeEvents({ refresh, countView }: Home): void {
  const navigation = useNavigation();
  const isSelected = useRef(true);

  /** Closes what lies over the tab. However many screens answer the event, they go back together. */
  function goBack(steps: number) {
    const page = () => navigationRef.getCurrentRoute()?.key;
    const before = page();
    queueMicrotask(() => {
      if (page() !== before) return;
      for (let step = 0; step < steps && !navigation.isFocused(); step++) navigationRef.goBack();
    });
  }

  useAppEvent('APP_EVENT', ({ link = '', payload }) => {
    const [target, id] = link.split('/');
    const isHome = payload === appEvents.HOME_TAB_SELECTED;
    switch (target) {
      case appEvents.HOME_FEED:
        goTo('HomeFeedStack');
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
      case appEvents.GROUP_NOTIFICATIONS:
      case appEvents.MENTIONS:
        goTo('GroupNotificationsModal');
        break;
      case appEvents.THREAD:
        goTo('GroupThreadContainer', { activity: { id } });
        break;
      case appEvents.ABOUT_ME_MODAL:
        goTo('AboutMeModal', { editProfile: true, saveOnClose: true });
        break;
      default:
        if (isSelected.current) followInTab(target, payload);
    }
  });

  function followInTab(target: string | undefined, payload: unknown) {
    switch (target) {
      case appEvents.GROUP_CHAT_FROM_BLOCK:
        goBack(2);
        break;
      case appEvents.GROUP_CHAT_FROM_REPORT:
      case appEvents.GO_BACK:
        goBack(1);
        break;
      case appEvents.SHOW_ALL_PODCASTS_SCREEN:
        goTo('DiscoverAllPodcastsContainer');
        break;
      case appEvents.SHOW_PODCAST_DETAIL: {
        const { item, from } = (payload ?? {}) as { item?: unknown; from?: string };
        goTo('PodcastDetailContainer', {
          item,
          previousComponent: from,
          showPodcastPlayerButton: podcastPlayerNavBarButton(),
        });
        break;
      }
      default:
    }
  }
}

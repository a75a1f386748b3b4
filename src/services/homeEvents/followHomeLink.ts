import type { AppEvent } from '@/platform/eventBus';
import { appEvents } from '@/resources/appEvents';
import { goTo } from '@/services/navigation/goTo';

/** Follows the in-app links that lead to a tab, opened before or not, or to a page over it. */
export function followHomeLink({ link = '' }: AppEvent): void {
  const [target, id] = link.split('/');
  switch (target) {
    case appEvents.HOME_FEED:
      goTo('HomeFeedStack');
      break;
    case appEvents.CHATS:
    case appEvents.CHAT_SCREEN_FROM_PUSH:
      goTo('MessagesStack');
      break;
    case appEvents.DISCOVER:
    case appEvents.PODCASTS:
      goTo('DiscoverStack');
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
  }
}

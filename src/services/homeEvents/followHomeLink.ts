import type { AppEvent } from '@/platform/eventBus';
import { appEvents } from '@/resources/appEvents';
import { goTo } from '@/services/navigation/goTo';

/** Follows the in-app links of the home tab, which may not have been opened yet. */
export function followHomeLink({ link = '' }: AppEvent): void {
  const [target, id] = link.split('/');
  switch (target) {
    case appEvents.HOME_FEED:
      goTo('HomeFeedStack');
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

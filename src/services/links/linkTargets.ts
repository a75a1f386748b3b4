import { DrawerActions } from '@react-navigation/native';
import type { DiscoverItem } from '@/lib/discoverItems';
import { notificationEventBus } from '@/platform/eventBus';
import { askForReview } from '@/platform/storeReview';
import { appEvents, type LinkTarget } from '@/resources/appEvents';
import { showOpenChat } from '@/services/chat/openChats';
import { refreshConversations } from '@/services/conversations/conversations';
import { countMessagesView } from '@/services/conversations/countMessagesView';
import { followGroupPush, openGroup, type GroupPush } from '@/services/groups/openGroup';
import { showGroupsTab } from '@/services/groups/groupsTab';
import { refreshGroups } from '@/services/groups/refreshGroups';
import { goTo, navigationRef } from '@/services/navigation/goTo';
import type {
  ChatParams,
  EditProfileParams,
  SettingsParams,
} from '@/services/navigation/routeParams';
import { openMoreInfo } from '@/services/questions/openMoreInfo';
import { actions } from '@/services/session/appStore';
import { linkSource } from './linkSource';

/** What follows the target in a link, and what its sender says along with it. */
interface Details {
  parts: (string | undefined)[];
  payload: unknown;
  /** The analytics source. */
  from?: string;
}

/** One step, however many listen. */
function goBack(): void {
  if (navigationRef.canGoBack()) navigationRef.goBack();
}

/** Conversations open over the list of them, or over the one in front: whoever writes there comes back to it. */
function openChat(params: ChatParams): void {
  if (showOpenChat(params)) return;
  const { channelUrl, channelName, chatUser } = params;
  const inFront = navigationRef.isReady() && navigationRef.getCurrentRoute()?.name;
  const route = inFront === 'ChatContainer' ? inFront : 'ChatContainerMessages';
  if (channelUrl) goTo(route, { channelUrl, channelName });
  else if (chatUser) goTo(route, { chatUser, title: chatUser.displayName });
  else goTo('MessagesStack');
}

/** The match that is known may be yesterday's: the page asks who it is, and belongs to nobody else. */
const openTodaysMatch = () => goTo('ChatContainerMessages', { loadTodaysMatchUser: true });

/** The member wants to see no more of a sponsor: the list of conversations is drawn anew without them. */
async function excludeSponsor(sponsor: string): Promise<void> {
  await actions().addAdExclusionValue(sponsor);
  notificationEventBus.trigger('EVENT_REFRESH_MESSAGES_LIST');
  goBack();
}

type Lead = (details: Details) => void;

const table: Record<LinkTarget, Lead> = {
  [appEvents.HOME_FEED]: () => goTo('HomeFeedStack'),
  [appEvents.THREAD]: ({ parts: [id] }) => id && goTo('GroupThreadContainer', { activity: { id } }),
  [appEvents.PROFILE]: ({ parts: [userId, source] }) =>
    userId &&
    goTo('ProfileContainer', {
      from: linkSource(source),
      userId,
      showMessageButton: true,
      previousComponents: ['COMPONENT_FEED'],
    }),
  [appEvents.GROUP_NOTIFICATIONS]: () => goTo('GroupNotificationsModal'),
  [appEvents.MENTIONS]: () => goTo('GroupNotificationsModal'),

  [appEvents.GROUPS]: ({ parts: [groupId, postId, thread, source], from }) =>
    groupId
      ? openGroup(groupId, {
          deeplinkActivityId: postId || undefined,
          openThread: thread || undefined,
          previousScreen: linkSource(from || source),
        })
      : showGroupsTab(),
  [appEvents.GROUP_CHAT_CHANNEL]: ({ payload }) => followGroupPush((payload ?? {}) as GroupPush),
  [appEvents.GET_GROUPS]: () => void refreshGroups(),
  [appEvents.COMMUNITY_SCREEN]: showGroupsTab,

  [appEvents.CHATS]: ({ parts: [, channelUrl, source], payload, from }) => {
    openChat({ channelUrl, ...(payload as ChatParams | undefined) });
    countMessagesView(from || source);
  },
  [appEvents.CHAT_SCREEN_FROM_PUSH]: () => {
    openTodaysMatch();
    countMessagesView();
  },
  [appEvents.TODAYS_MATCH]: () => goTo('MessagesStack'),
  [appEvents.GET_CHATS]: () =>
    void refreshConversations().catch((failure: unknown) =>
      console.warn('The conversations were not read', failure),
    ),
  [appEvents.DELETE_SPONSORED_MESSAGE]: ({ parts: [sponsor] }) =>
    sponsor && void excludeSponsor(sponsor),

  [appEvents.DISCOVER]: () => goTo('DiscoverStack'),
  [appEvents.PODCASTS]: ({ parts: [podcastId] }) => {
    goTo('DiscoverStack');
    if (podcastId) goTo('PodcastDetailContainer', { podcastId });
  },
  [appEvents.SHOW_ALL_PODCASTS_SCREEN]: () => goTo('DiscoverAllPodcastsContainer'),
  [appEvents.SHOW_PODCAST_DETAIL]: ({ payload }) => {
    const { item, from } = (payload ?? {}) as { item?: DiscoverItem; from?: string };
    goTo('PodcastDetailContainer', { item, previousComponent: from });
  },

  // These open over the member's own profile.
  [appEvents.EDIT_PROFILE]: ({ parts: [section] }) =>
    goTo('EditProfileModal', { section: section as EditProfileParams['section'] }),
  yourProfileMoreInfo: openMoreInfo,
  [appEvents.ABOUT_ME_MODAL]: () => goTo('AboutMeModal', { editProfile: true, saveOnClose: true }),
  [appEvents.SETTINGS]: ({ parts: [page] }) =>
    goTo('SettingsModal', { page: page as SettingsParams['page'] }),

  [appEvents.YOUR_PROFILE]: () => navigationRef.dispatch(DrawerActions.openDrawer()),
  [appEvents.GO_BACK]: goBack,
  [appEvents.APP_REVIEW]: () =>
    void askForReview().catch((failure: unknown) =>
      console.warn('No review was asked for', failure),
    ),
};

/**
 * Where each link leads, by its first part: links of the app itself, of the product web site, of pushes, and a browser's
 * addresses. Each has one line here.
 */
export const linkTargets: Partial<Record<string, Lead>> = table;

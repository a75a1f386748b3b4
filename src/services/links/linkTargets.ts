import { DrawerActions } from '@react-navigation/native';
import type { DiscoverItem } from '@/lib/discoverItems';
import { notificationEventBus } from '@/platform/eventBus';
import { askForReview } from '@/platform/storeReview';
import { appEvents, type LinkTarget } from '@/resources/appEvents';
import { showOpenChat } from '@/services/chat/openChats';
import { refreshConversations } from '@/services/conversations/conversations';
import { trackMessagesView } from '@/services/conversations/trackMessagesView';
import { openGroupPush, openGroup, type GroupPush } from '@/services/groups/openGroup';
import { showGroupsTab } from '@/services/groups/groupsTab';
import { refreshGroups } from '@/services/groups/refreshGroups';
import { goTo, navigationRef, push } from '@/services/navigation/goTo';
import type {
  ChatParams,
  EditProfileParams,
  SettingsParams,
} from '@/services/navigation/routeParams';
import { openMoreInfo } from '@/services/questions/openMoreInfo';
import { isEditingProfile } from '@/services/questions/profileEdits';
import { actions } from '@/services/session/appStore';
import { linkSource } from './linkSource';

/** The path segments after the link's target, and the payload of its sender. */
interface Details {
  parts: (string | undefined)[];
  payload: unknown;
  /** Analytics source. */
  from?: string;
}

/** Goes back one screen, if possible. */
function goBack(): void {
  if (navigationRef.canGoBack()) navigationRef.goBack();
}

/** Opens a chat screen in the messages tab, or on top of the profile editor if that has unsaved changes. */
function openChatScreen(params: ChatParams): void {
  if (isEditingProfile()) push('ChatContainer', params);
  else goTo('ChatContainerMessages', params);
}

/** Returns to the conversation if it is open. Otherwise opens it, on top of the visible conversation if there is one. */
function openChat(params: ChatParams): void {
  // The open conversation may be below the profile editor, and returning to it would discard unsaved changes.
  if (!isEditingProfile() && showOpenChat(params)) return;
  const { channelUrl, channelName, chatUser } = params;
  const currentRoute = navigationRef.isReady() && navigationRef.getCurrentRoute()?.name;
  const open = (chat: ChatParams) =>
    currentRoute === 'ChatContainer' ? goTo(currentRoute, chat) : openChatScreen(chat);
  if (channelUrl) open({ channelUrl, channelName });
  else if (chatUser) open({ chatUser, title: chatUser.displayName });
  else goTo('MessagesStack');
}

/** The match in the store may be yesterday's, so the chat screen fetches today's. */
const openTodaysMatch = () => openChatScreen({ loadTodaysMatchUser: true });

/** Hides a sponsor's messages, refreshes the list of conversations, and goes back. */
async function excludeSponsor(sponsor: string): Promise<void> {
  await actions().addAdExclusionValue(sponsor);
  notificationEventBus.trigger('EVENT_REFRESH_MESSAGES_LIST');
  goBack();
}

type LinkHandler = (details: Details) => void;

const handlers: Record<LinkTarget, LinkHandler> = {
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
  [appEvents.GROUP_CHAT_CHANNEL]: ({ payload }) => openGroupPush((payload ?? {}) as GroupPush),
  [appEvents.GET_GROUPS]: () => void refreshGroups(),
  [appEvents.COMMUNITY_SCREEN]: showGroupsTab,

  // For links like "chats/NAME/URL".
  [appEvents.CHATS]: ({ parts: [, channelUrl, source], payload, from }) => {
    openChat({ channelUrl, ...(payload as ChatParams | undefined) });
    trackMessagesView(from || source);
  },
  [appEvents.CHAT_SCREEN_FROM_PUSH]: () => {
    openTodaysMatch();
    trackMessagesView();
  },
  [appEvents.TODAYS_MATCH]: () => goTo('MessagesStack'), // its header shows the current matches
  [appEvents.GET_CHATS]: () =>
    void refreshConversations().catch((failure: unknown) =>
      console.warn('Failed to refresh the conversations', failure),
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

  // All of these screens except `AboutMeModal` open on top of the member's own profile.
  [appEvents.EDIT_PROFILE]: ({ parts: [section] }) =>
    goTo('EditProfileModal', { section: section as EditProfileParams['section'] }),
  yourProfileMoreInfo: openMoreInfo, // the first segment of `appEvents.PROFILE_MORE_INFO_RELATIONSHIP`
  [appEvents.ABOUT_ME_MODAL]: () => goTo('AboutMeModal', { editProfile: true, saveOnClose: true }),
  [appEvents.SETTINGS]: ({ parts: [page] }) =>
    goTo('SettingsModal', { page: page as SettingsParams['page'] }),

  [appEvents.YOUR_PROFILE]: () => navigationRef.dispatch(DrawerActions.openDrawer()), // its first item opens the profile
  [appEvents.GO_BACK]: goBack,
  [appEvents.APP_REVIEW]: () =>
    void askForReview().catch((failure: unknown) =>
      console.warn('Failed to request a store review', failure),
    ),
};

/**
 * Handlers for deep links by their first path segment. Used for links in the app and on the product's website, for pushes,
 * and for URLs of the browser build.
 */
export const linkTargets: Partial<Record<string, LinkHandler>> = handlers;

/*
 * Handles presses on search results by passing them to the navigation, link and member services.
 * The methods add what is particular to search: the previous screen, the removal of highlight
 * data, and tracking of choices in the author menu. They keep no state and don't use "this", so
 * lists can hand them over directly as callbacks whose identity stays the same between renders.
 */
import { showActionSheet } from '@/components/menus/bottomSheet';
import type { DiscoverItem } from '@/lib/discoverItems';
import type { MemberProfile } from '@/lib/memberRecords';
import { dismissKeyBoard } from '@/platform/keyboard';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import type { FeedMention } from '@/services/feeds/types';
import { openArticle } from '@/services/links/openArticle';
import { openLinkInText } from '@/services/links/openLinkInText';
import { getAuthorMenuItems } from '@/services/members/authorMenu';
import { getAuthor, isComment, type PostOrComment } from '@/services/members/authors';
import { isBlocked } from '@/services/members/isBlocked';
import { groupMemberActions } from '@/services/members/memberActions';
import { goTo, push } from '@/services/navigation/goTo';
import { openThread } from '@/services/navigation/openThread';
import type { MemberResult, SearchHit } from '@/services/search/hits';

const { FROM, GROUPS, MP_ACTIONS, PODCASTS } = analyticsEvents;
const { COMPONENT_SEARCH, PODCAST_TYPE } = constants;

const trackProfileAction = (Action: string) => QVAnalytics.event(GROUPS.PROFILE_TAPPED, { Action });

/** Opens the page or menu that belongs to a search result. */
export const openFromSearch = {
  thread: (post: PostOrComment): void => {
    // A press on a comment does nothing.
    if (isComment(post)) return;
    openThread(post, {
      isFromNotifications: false,
      autoScrollToBottom: false,
      previousScreen: FROM.SEARCH,
    });
  },

  /** Removes the matches of the query: the profile page doesn't need them. */
  member: (result: MemberResult): void => {
    // The copy matters: the delete statements must not touch the hit in the result list, where
    // HighlightText still reads the matches. Partial makes both fields optional, which TypeScript
    // requires for delete.
    const user: MemberProfile & Partial<SearchHit> = { ...result };
    delete user._highlightResult;
    delete user._snippetResult;
    push('ProfileContainer', {
      user,
      showMessageButton: true,
      previousComponents: [COMPONENT_SEARCH],
    });
  },

  // autoPlay has an effect for podcasts only; the article branch ignores it.
  discoverItem: (item: DiscoverItem, autoPlay: boolean): void => {
    if (item.type === PODCAST_TYPE) {
      goTo('PodcastDetailContainer', {
        item,
        autoPlay,
        previousComponent: PODCASTS.FROM.MORE_PODCASTS,
      });
    } else openArticle(item, FROM.SEARCH);
  },

  mention: (mention: FeedMention): void => groupMemberActions().onPressMention(mention),

  // The link opens only once the promise for the keyboard has resolved.
  link: (url: string): void => void dismissKeyBoard().then(() => openLinkInText(url)),

  authorSheet: (post: PostOrComment): void => {
    // An author who has blocked the member gets no menu at all.
    if (isBlocked(getAuthor(post)?.id)) return;
    // Each callback tracks the choice first and then returns the result of the action. Nothing is
    // tracked when the menu merely opens.
    const entries = getAuthorMenuItems(post, {
      viewProfile({ id }) {
        trackProfileAction(MP_ACTIONS.VIEW_PROFILE);
        return groupMemberActions().viewProfile(id);
      },
      blockUser(author) {
        trackProfileAction(MP_ACTIONS.BLOCK);
        return groupMemberActions().blockUser(author);
      },
      reportUser(author, item, shouldBlock) {
        trackProfileAction(MP_ACTIONS.BLOCK_AND_REPORT);
        return groupMemberActions(item).reportUser(author, item, shouldBlock);
      },
    });
    // Without entries no sheet is opened.
    if (entries.length > 0) showActionSheet(entries);
  },
};

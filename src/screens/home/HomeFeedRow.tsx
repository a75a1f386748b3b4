/*
 * Chooses the component for a feed item by its `type` and connects it to navigation, menus and
 * click tracking. Posts and articles both come without a type and are told apart by a flag. The
 * rows keep no state of their own here: anything that must outlast a row, such as the viewed ads
 * or the pickers for the carousels, lives in the shared `RowTools` and is passed down.
 */
import { AnnouncementCard } from './AnnouncementCard';
import { FeedDiscoverArticle } from '@/components/cards/FeedDiscoverArticle';
import type { FlatFeedRow } from '@/components/feeds/FlatFeed';
import type { MemberCard } from '@/components/members/FeedMembersCarouselItem';
import { FeedActivityCardWithReactions } from '@/components/posts/card/FeedActivityCardWithReactions';
import { constants } from '@/resources/constants';
import { openLinkInText } from '@/services/links/openLinkInText';
import type { feedMemberActions } from '@/services/members/memberActions';
import type { KebabMenuItem } from '@/services/members/postMenu';
import { canWriteInGroup, useAppSelector } from '@/store';
import { AdSlot } from './ads/AdSlot';
import type { AdSlots } from './ads/AdSlots';
import { ArticlesRow } from './carousels/ArticlesRow';
import type { createCategoryPicker } from './carousels/createCategoryPicker';
import type { createMemberPicker } from './carousels/createMemberPicker';
import { MembersRow } from './carousels/MembersRow';
import type { HomeFeedItem, HomePost } from './homeItems';
import { useHomeStyles } from './homeStyles';
import { openFromHome } from './openFromHome';
import { getHomeFeedSort, trackClick } from './views/homeAnalytics';

/** Data and callbacks that all rows share. The object never changes, so it causes no re-renders. */
export interface RowTools {
  memberActions: ReturnType<typeof feedMemberActions>;
  /**
   * Rows read from it which ads to request. The feed container fills it as items come on screen.
   */
  adSlots: AdSlots;
  pickMembers: ReturnType<typeof createMemberPicker>;
  pickCategory: ReturnType<typeof createCategoryPicker>;
  /**
   * Does nothing if `entries` is empty, so rows can pass a menu without checking it.
   */
  openSheet: (title: string, entries: KebabMenuItem[]) => void;
  openImage: (url: string) => void;
}

/**
 * The item is passed in addition to its row, because checking `type` narrows only the item.
 * `row.activity` keeps the type of all feed items.
 */
interface RowProps<Item extends HomeFeedItem> {
  row: FlatFeedRow<HomeFeedItem>;
  item: Item;
  tools: RowTools;
}

const { FEED_DIVIDER_HEIGHT, KEBAB, POST, USER_CAROUSEl } = constants;

/**
 * Renders a member's post. Navigation goes through `openFromHome` and menus through
 * `memberActions`, while the reaction handler comes from the row, as the feed itself holds the
 * reactions.
 */
function PostRow({ row, item: post, tools }: RowProps<HomePost>) {
  const { memberActions, openSheet, openImage } = tools;
  // Selected from the store for the post's own group, so the row updates when the permission for
  // that group changes.
  const canReact = useAppSelector((state) => canWriteInGroup(state, post.feedId));
  return (
    <FeedActivityCardWithReactions
      activity={post}
      dividerHeight={FEED_DIVIDER_HEIGHT}
      userCanPostPermission={canReact}
      onToggleReaction={row.onToggleReaction}
      onPressThread={() => openFromHome.thread(post)}
      onPressGroup={() => openFromHome.group(post)}
      onPressAvatar={() =>
        openSheet(post.actor?.data?.name ?? '', memberActions.getAuthorMenuItems(post))
      }
      onPressMention={memberActions.onPressMention}
      getKebabMenu={memberActions.getKebabMenu}
      onPressKebabMenu={(groupName) => trackClick(POST, groupName, KEBAB)}
      onPressImage={openImage}
      onPressLink={openLinkInText}
      onPressReactions={() => openFromHome.reactions(post)}
      onPressReply={(author) => openFromHome.reply(post, author)}
      onPressPostReaction={(kind) => trackClick(POST, post.feedName, kind)}
    />
  );
}

/**
 * Needs no `row`, since articles offer no reactions here. A long press opens the menu only if the
 * card passes an activity along; a missing title becomes an empty one.
 */
function ArticleRow({ item, tools }: { item: HomePost; tools: RowTools }) {
  const styles = useHomeStyles();
  const { memberActions, openSheet } = tools;
  return (
    <FeedDiscoverArticle
      activity={item}
      onPress={openFromHome.articleOrPodcast}
      onLongPress={({ title = '', activity }) =>
        activity && openSheet(title, memberActions.getArticleMenuItems(activity))
      }
      style={styles.card}
    />
  );
}

/** Renders one item of the home feed. */
export function HomeFeedRow({ row, tools }: Omit<RowProps<HomeFeedItem>, 'item'>) {
  const styles = useHomeStyles();
  const { activity: item } = row;
  switch (item.type) {
    // Regular posts have no `type`, so this case has to be `undefined` and can't be left to
    // `default`, which renders nothing.
    case undefined:
      return item.is_moderator_post ? (
        <ArticleRow item={item} tools={tools} />
      ) : (
        <PostRow row={row} item={item} tools={tools} />
      );
    // `sortOrder` and `style` follow the spread, so they win over fields of the same name in the
    // item.
    case 'card':
      return <AnnouncementCard {...item} sortOrder={getHomeFeedSort()} style={styles.background} />;
    case 'discover_content_carousel':
      return <ArticlesRow item={item} pickCategory={tools.pickCategory} />;
    case 'recommended_members_carousel':
      return (
        <MembersRow
          item={item}
          pickMembers={tools.pickMembers}
          onPress={({ link }: MemberCard) => {
            // Both analytics fields have the same value for this carousel. A member card without a
            // link ignores the press.
            const context = { componentType: USER_CAROUSEl, contentType: USER_CAROUSEl };
            if (link) tools.memberActions.viewProfile(link, context);
          }}
        />
      );
    // Pass the item itself, not a copy: `AdSlots` finds viewed ads by object identity, and a
    // copied item would never be requested.
    case 'ad_300x250':
    case 'ad_300x50':
      return <AdSlot item={item} slots={tools.adSlots} />;
    default:
      // Checked at compile time only: a type added to `HomeFeedItem` without a case above causes a
      // type error here.
      item satisfies never;
      return null; // a type that only newer versions of the app support
  }
}

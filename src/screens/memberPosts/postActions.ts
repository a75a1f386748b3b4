import { copyPostUrl } from '@/components/posts/reactions/copyPostUrl';
import { createReactionParams } from '@/components/posts/reactions/createReactionParams';
import { getGroupFromId } from '@/lib/groupRules';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { toggleReactionWithToast } from '@/services/bookmarks/toggleReactionWithToast';
import type { FeedActivity, FeedUser } from '@/services/feeds/types';
import { getPostMenuItems, type KebabMenuItem } from '@/services/members/postMenu';
import { goTo } from '@/services/navigation/goTo';
import { openThread } from '@/services/navigation/openThread';
import type { PartialGroup } from '@/services/navigation/routeParams';
import { appStore, member } from '@/services/session/appStore';

const trackReaction = (post: FeedActivity, Reaction: string) =>
  QVAnalytics.event(analyticsEvents.GROUPS.REACTION, {
    Reaction,
    Type: post.feedName,
    Level: 1,
    LiveStatus: post.is_pinned_live,
    StreamActivityID: post.id,
  });

/** Returns the post's group. If it isn't in the list of groups (not joined, or not loaded yet), returns only its id and name. */
const getGroup = ({ feedId = '', feedName = '' }: FeedActivity): PartialGroup =>
  getGroupFromId(feedId, appStore().getState().community.groups) ?? { id: feedId, name: feedName };

/** Returns whether the reaction was saved. `toggleReactionWithToast` has already shown the error if not. */
async function toggleReaction(
  kind: string,
  post: FeedActivity,
  wasActive: boolean,
): Promise<boolean> {
  try {
    const { options } = createReactionParams(post, kind, member().oauthId);
    await toggleReactionWithToast(kind, post, {}, options, wasActive);
    return true;
  } catch {
    return false;
  }
}

const editPost = (post: FeedActivity) =>
  goTo('PostToGroupModal', {
    selectedGroup: getGroup(post),
    text: typeof post.object === 'string' ? post.object : '',
    isEditing: true,
    activityId: post.id,
  });

interface Options {
  goBack: () => void;
  /** Called before a thread opens. The posts may change there, so the list must be reloaded when the member returns. */
  reloadOnReturn: () => void;
  /** Whether the list contains the signed-in member's own posts. */
  isMine: boolean;
}

/** Actions for the posts in a member's list. */
export const createPostActions = ({ goBack, reloadOnReturn, isMine }: Options) => ({
  /** Returns to the author's profile, from which the list was opened. */
  returnToProfile: goBack,
  openThread(post: FeedActivity, replyTo?: FeedUser) {
    reloadOnReturn();
    openThread(post, { replyTo });
  },
  openReactions: (post: FeedActivity) => goTo('ReactionsListContainer', { activity: post }),
  openGroup: (post: FeedActivity) =>
    goTo('GroupFeedContainer', { group: getGroup(post), feedForceRefresh: true }),
  getMenu: (post: FeedActivity): KebabMenuItem[] =>
    getPostMenuItems({
      activityOrReaction: post,
      onEditPressed: isMine ? () => editPost(post) : undefined,
    }),
  async toggleLove(post: FeedActivity, wasActive: boolean) {
    if ((await toggleReaction('love', post, wasActive)) && !wasActive) trackReaction(post, 'Love');
  },
  async toggleBookmark(post: FeedActivity, wasActive: boolean) {
    if (!(await toggleReaction('bookmarkPost', post, wasActive))) return;
    trackReaction(post, wasActive ? 'Unbookmark' : 'Bookmark');
    QVAlerts.showToast(wasActive ? strings.bookmarks.removed : strings.bookmarks.added);
  },
  async share(post: FeedActivity) {
    if (await copyPostUrl(post)) trackReaction(post, 'Share');
  },
});

export type PostActions = ReturnType<typeof createPostActions>;

import { copyAddress } from '@/components/posts/reactions/copyAddress';
import { reactionTo } from '@/components/posts/reactions/reactionTo';
import { getGroupFromId } from '@/lib/groupRules';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { toggleHere } from '@/services/bookmarks/toggleHere';
import type { FeedActivity, FeedUser } from '@/services/feeds/types';
import { menuEntries, type KebabMenuItem } from '@/services/members/postMenu';
import { goTo } from '@/services/navigation/goTo';
import { openThread } from '@/services/navigation/openThread';
import type { KnownGroup } from '@/services/navigation/routeParams';
import { appStore, member } from '@/services/session/appStore';

const report = (post: FeedActivity, Reaction: string) =>
  QVAnalytics.event(analyticsEvents.GROUPS.REACTION, {
    Reaction,
    Type: post.feedName,
    Level: 1,
    LiveStatus: post.is_pinned_live,
    StreamActivityID: post.id,
  });

/** The member needn't be in the group, or the list of groups may not be there yet. */
const groupOf = ({ feedId = '', feedName = '' }: FeedActivity): KnownGroup =>
  getGroupFromId(feedId, appStore().getState().community.groups) ?? { id: feedId, name: feedName };

/** Answers whether it was done. If not, the member has been told. */
async function toggle(kind: string, post: FeedActivity, wasActive: boolean): Promise<boolean> {
  try {
    const { options } = reactionTo(post, kind, member().oauthId);
    await toggleHere(kind, post, {}, options, wasActive);
    return true;
  } catch {
    return false;
  }
}

const edit = (post: FeedActivity) =>
  goTo('PostToGroupModal', {
    selectedGroup: groupOf(post),
    text: typeof post.object === 'string' ? post.object : '',
    isEditing: true,
    activityId: post.id,
  });

interface Page {
  goBack: () => void;
  willOpenThread: () => void;
  isMine: boolean;
}

/** What can be done with the posts of a member's list. */
export const createPostActions = ({ goBack, willOpenThread, isMine }: Page) => ({
  /** The list was opened from there. */
  pressAvatar: goBack,
  openThread(post: FeedActivity, replyTo?: FeedUser) {
    willOpenThread();
    openThread(post, { replyTo });
  },
  openReactions: (post: FeedActivity) => goTo('ReactionsListContainer', { activity: post }),
  openGroup: (post: FeedActivity) =>
    goTo('GroupFeedContainer', { group: groupOf(post), feedForceRefresh: true }),
  menuOf: (post: FeedActivity): KebabMenuItem[] =>
    menuEntries({ activityOrReaction: post, onEditPressed: isMine ? () => edit(post) : undefined }),
  async toggleLove(post: FeedActivity, wasActive: boolean) {
    if ((await toggle('love', post, wasActive)) && !wasActive) report(post, 'Love');
  },
  async toggleBookmark(post: FeedActivity, wasActive: boolean) {
    if (!(await toggle('bookmarkPost', post, wasActive))) return;
    report(post, wasActive ? 'Unbookmark' : 'Bookmark');
    QVAlerts.showToast(wasActive ? strings.bookmarks.removed : strings.bookmarks.added);
  },
  async share(post: FeedActivity) {
    if (await copyAddress(post)) report(post, 'Share');
  },
});

export type PostActions = ReturnType<typeof createPostActions>;

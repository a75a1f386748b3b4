/*
 * Shows the member's bookmarked posts as cards and gives each card its actions. BookmarksList
 * reads the posts and draws a PostRow for each, which picks between the full card and a short
 * notice for a deleted post. Taps on the card lead to the thread, the group, the reactions or a
 * menu about the author. A tap on an image travels up instead: the row hands the URL to the
 * screen, whose state decides whether the picture viewer is open.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { PictureViewer } from '@/components/images/PictureViewer';
import { showActionSheet } from '@/components/menus/bottomSheet';
import { FeedActivityCardWithReactions } from '@/components/posts/card/FeedActivityCardWithReactions';
import { QVText } from '@/components/QVText';
import { checkIfUserCanPostInGroup, getGroupTypeFromId } from '@/lib/groupRules';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { bookmarkedPosts } from '@/services/bookmarks/readBookmarks';
import { toggleReactionWithToast } from '@/services/bookmarks/toggleReactionWithToast';
import type { FeedActivity, FeedUser } from '@/services/feeds/types';
import { toGroupFeedParams } from '@/services/groups/toGroupFeedParams';
import { openLinkInText } from '@/services/links/openLinkInText';
import { feedMemberActions } from '@/services/members/memberActions';
import { goTo } from '@/services/navigation/goTo';
import { openThread } from '@/services/navigation/openThread';
import { useIsDeleted } from '@/services/posts/useRecord';
import { useAppSelector } from '@/store';
import { BookmarksList } from './BookmarksList';

const { FROM, MEMBER } = analyticsEvents;
const { COMPONENT_FEED, FEED_DIVIDER_HEIGHT } = constants;

/**
 * Created once for the module, so the rows share the same handlers and don't build new ones on
 * each render.
 */
const memberActions = feedMemberActions();
/**
 * Without `replyTo` the thread just opens. With it, as from the Reply button, the thread also
 * learns whose post is being answered. Both ways start at the top, not at the latest reply.
 */
const openPost = (post: FeedActivity, replyTo?: FeedUser): void =>
  openThread(post, {
    homeOrForum: 'home',
    autoScrollToBottom: false,
    previousScreen: FROM.FEED,
    replyTo,
  });

/**
 * Takes a whole post as props but reads just the group's name, so the member can still tell where
 * the removed post was.
 */
function RemovedPost({ feedName }: FeedActivity) {
  const styles = useStyles();
  return (
    <View role="article" style={styles.removed}>
      <QVText style={styles.group}>{feedName}</QVText>
      <QVText>{strings.bookmarks.postRemoved}</QVText>
    </View>
  );
}

interface RowProps {
  post: FeedActivity;
  openImage: (url: string) => void;
}

function PostRow({ post, openImage }: RowProps) {
  // The permission depends on the type of the post's own group, so two rows of the same list can
  // differ. The selector runs on store changes, and the row renders again when its result changes.
  const canReact = useAppSelector(({ community: { groups }, user }) =>
    checkIfUserCanPostInGroup(getGroupTypeFromId(groups, post.feedId), user.permissions),
  );
  // This return must stay below the hooks. A post can be deleted while its row is mounted, and
  // React fails if a later render calls fewer hooks than the one before.
  if (useIsDeleted(post.id)) return <RemovedPost {...post} />;
  return (
    <FeedActivityCardWithReactions
      activity={post}
      dividerHeight={FEED_DIVIDER_HEIGHT}
      userCanPostPermission={canReact}
      onToggleReaction={toggleReactionWithToast}
      onPressThread={() => openPost(post)}
      onPressReply={(author) => openPost(post, author)}
      onPressGroup={() => goTo('GroupFeedContainer', toGroupFeedParams(post))}
      onPressAvatar={(record) => {
        // An author may have no menu entries. Then the tap does nothing, where otherwise an empty
        // sheet would open.
        const entries = memberActions.getAuthorMenuItems(record, memberActions.onPressReportUser);
        if (entries.length > 0) showActionSheet(entries, post.actor?.data?.name);
      }}
      onPressMention={memberActions.onPressMention}
      getKebabMenu={memberActions.getKebabMenu}
      onPressImage={openImage}
      onPressLink={openLinkInText}
      onPressReactions={(activity) =>
        goTo('ReactionsListContainer', { activity, previousComponents: [COMPONENT_FEED] })
      }
    />
  );
}

/** Bookmarked posts. */
export function BookmarksPosts() {
  // An empty string means that the viewer is closed. Closing it resets the value, which unmounts
  // the viewer.
  const [imageUrl, setImageUrl] = useState('');
  useEffect(() => QVAnalytics.event(MEMBER.SCREEN_VIEWED, { screenName: FROM.BOOKMARKS }), []);
  return (
    <>
      <BookmarksList
        bookmarks={bookmarkedPosts}
        type="post"
        getKey={({ id }) => id}
        renderRow={(post) => <PostRow post={post} openImage={setImageUrl} />}
      />
      {imageUrl ? <PictureViewer source={imageUrl} onClose={() => setImageUrl('')} /> : null}
    </>
  );
}

const useStyles = createStyles({
  removed: {
    gap: 8,
    padding: 16,
    paddingBottom: 24,
    borderBottomWidth: 1,
    borderBottomColor: '$separator',
  },
  group: { fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
});

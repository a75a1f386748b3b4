import { View } from 'react-native';
import { ucfirst } from '@/lib/texts';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import type { FeedActivity, FeedReaction, FeedUser } from '@/services/feeds/types';
import {
  getAuthor,
  flattenRecord,
  isComment,
  type PostOrComment,
} from '@/services/members/authors';
import { useAppSelector } from '@/store';
import { copyPostUrl } from './copyPostUrl';
import {
  getBookmarkKind,
  isBookmark,
  getReactionProperties,
  createReactionParams,
  type Parent,
} from './createReactionParams';
import { ReactionsBadgesAndCounts } from './ReactionsBadgesAndCounts';
import { ReactionToggleButton } from './ReactionToggleButton';

/**
 * Adds the member's reaction, or removes the existing one, and updates the record after the response. Resolves with the added
 * reaction, or with undefined after removing one. Rejects if nothing has changed.
 */
type ToggleReaction<Target> = (
  kind: string,
  target: Target,
  data: Record<string, unknown>,
  options: { targetFeeds: string[] },
  wasActive: boolean,
) => Promise<FeedReaction | undefined>;

export interface ReactionsActionBarProps {
  activity: PostOrComment;
  /** The post of a comment, or the comment of a reply. */
  parentActivity?: Parent;
  onToggleReaction?: ToggleReaction<FeedActivity>;
  onToggleChildReaction?: ToggleReaction<FeedReaction>;
  /** False disables likes and bookmarks. */
  userCanPostPermission?: boolean;
  /** Whether the group is archived. */
  isReadOnly?: boolean;
  showReplyCount?: boolean;
  onPressReactions?: (target: PostOrComment) => void;
  /** Called with the author to reply to, the record that the reply is added to, and the text if it is a comment. */
  onPressReply?: (author: FeedUser | undefined, target: Parent, text?: string) => void;
  onPressShare?: () => void;
  /** Called after a like or bookmark was added or removed. */
  onPressPostReaction?: (kind: string) => void;
}

const { GROUPS, STREAM } = analyticsEvents;
const { heart, heartActive, chat, bookmark, bookmarkActive, share: shareIcon } = images.reactions;

/** Row below a post or comment: buttons to like, reply, bookmark and share, and the counts. */
export function ReactionsActionBar({
  activity,
  parentActivity,
  onToggleReaction,
  onToggleChildReaction,
  userCanPostPermission = true,
  isReadOnly = false,
  showReplyCount,
  onPressReactions,
  onPressReply,
  onPressShare,
  onPressPostReaction,
}: ReactionsActionBarProps) {
  const styles = useStyles();
  const memberId = useAppSelector(({ user }) => user.oauthId);
  const counts = isComment(activity) ? activity.children_counts : activity.reaction_counts;
  const ownReactions = isComment(activity) ? activity.own_children : activity.own_reactions;
  // Archived groups have no buttons, only a line between a post and its comments.
  if (isReadOnly) return counts?.comment ? <View style={styles.line} /> : null;

  const trackReaction = (Reaction: string) =>
    QVAnalytics.event(GROUPS.REACTION, {
      ...getReactionProperties(activity, parentActivity),
      Reaction,
    });

  const toggleReaction = async (kind: string, wasActive: boolean) => {
    const { data, options } = createReactionParams(activity, kind, memberId);
    const sendReaction = isComment(activity)
      ? onToggleChildReaction?.bind(null, kind, activity)
      : onToggleReaction?.bind(null, kind, activity);
    if (!sendReaction) return;
    const startTime = Date.now();
    let added: FeedReaction | undefined;
    try {
      added = await sendReaction(data, options, wasActive);
    } catch {
      return; // the list has already shown the error
    }
    const duration = Date.now() - startTime;

    if (isBookmark(kind)) {
      QVAlerts.showToast(wasActive ? strings.bookmarks.removed : strings.bookmarks.added);
    }
    if (added && duration > constants.REACTION_TIME_THRESHOLD_MS) {
      QVAnalytics.event(STREAM.REACTION.SLOW, {
        TimeInMilliseconds: duration,
        Screen: 'Thread',
        Type: kind,
      });
    }
    // Removed likes aren't tracked: the event only has a value for removed bookmarks.
    if (added ? !wasActive : isBookmark(kind)) {
      trackReaction(!added ? 'Unbookmark' : isBookmark(kind) ? 'Bookmark' : ucfirst(kind));
      QVAnalytics.trackStreamReaction(kind, flattenRecord(activity));
    }
    onPressPostReaction?.(kind);
  };
  const handleToggle = (kind: string, wasActive: boolean) =>
    userCanPostPermission
      ? toggleReaction(kind, wasActive)
      : QVAlerts.showToast(strings.groups.disabledForQuorvane);

  const reply = () => {
    // A reply to a reply is added to the comment that both belong to.
    const isReplyToComment = isComment(activity) && activity.parent;
    const text = isComment(activity) ? activity.data?.object : undefined;
    onPressReply?.(getAuthor(activity), (isReplyToComment && parentActivity) || activity, text);
  };

  const share = async () => {
    onPressShare?.();
    if (await copyPostUrl(activity)) trackReaction('Share');
  };

  return (
    <View style={styles.bar} {...qvTestID(testIds.REACTIONS_CONTAINER)} accessible={false}>
      <View style={styles.buttons} {...qvTestID(testIds.REACTIONS_BUTTONS)} accessible={false}>
        <ReactionToggleButton
          kind="love"
          aria-label="Like"
          own_reactions={ownReactions}
          inactiveIcon={heart}
          activeIcon={heartActive}
          onPress={handleToggle}
        />
        <ReactionToggleButton
          kind="chat"
          aria-label={strings.labels.reply}
          inactiveIcon={chat}
          onPress={reply}
        />
        <ReactionToggleButton
          kind={getBookmarkKind(activity)}
          aria-label="Bookmark"
          own_reactions={ownReactions}
          inactiveIcon={bookmark}
          activeIcon={bookmarkActive}
          onPress={handleToggle}
        />
        <ReactionToggleButton
          kind="share"
          aria-label="Share"
          inactiveIcon={shareIcon}
          onPress={() => void share()}
        />
      </View>
      <ReactionsBadgesAndCounts
        reactionCounts={counts}
        showReplyCount={showReplyCount}
        onPress={onPressReactions && (() => onPressReactions(activity))}
      />
    </View>
  );
}

const useStyles = createStyles({
  line: { height: 1, backgroundColor: '$reactionsBarBorder' },
  // With large fonts, the counts wrap to a second line.
  bar: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    paddingLeft: 8,
    paddingRight: 16,
  },
  buttons: { flexDirection: 'row' },
});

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
import { authorOf, flattened, isComment, type PostOrComment } from '@/services/members/authors';
import { useAppSelector } from '@/store';
import { copyAddress } from './copyAddress';
import {
  bookmarkKind,
  isBookmark,
  reactionProperties,
  reactionTo,
  type Parent,
} from './reactionTo';
import { ReactionsBadgesAndCounts } from './ReactionsBadgesAndCounts';
import { ReactionToggleButton } from './ReactionToggleButton';

/**
 * Adds the member's reaction, or takes it away when there is one, and changes the record once the service has answered.
 * Gives the added reaction, and nothing after taking one away. Fails when nothing was changed.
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
  /** The post of a comment, the comment of a reply. */
  parentActivity?: Parent;
  onToggleReaction?: ToggleReaction<FeedActivity>;
  onToggleChildReaction?: ToggleReaction<FeedReaction>;
  /** False refuses likes and bookmarks. */
  userCanPostPermission?: boolean;
  /** The group is archived. */
  isReadOnly?: boolean;
  showReplyCount?: boolean;
  onPressReactions?: (target: PostOrComment) => void;
  /** With the author to answer, what the answer is put under, and the text of a comment. */
  onPressReply?: (author: FeedUser | undefined, target: Parent, text?: string) => void;
  onPressShare?: () => void;
  /** After a like or a bookmark. */
  onPressPostReaction?: (kind: string) => void;
}

const { GROUPS, STREAM } = analyticsEvents;
const { heart, heartActive, chat, bookmark, bookmarkActive, share: shareIcon } = images.reactions;

/** The row under a post or comment: like, answer, keep and share, and how many did. */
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
  const own = isComment(activity) ? activity.own_children : activity.own_reactions;
  if (isReadOnly) return counts?.comment ? <View style={styles.line} /> : null;

  const report = (Reaction: string) =>
    QVAnalytics.event(GROUPS.REACTION, {
      ...reactionProperties(activity, parentActivity),
      Reaction,
    });

  const change = async (kind: string, wasActive: boolean) => {
    const { data, options } = reactionTo(activity, kind, memberId);
    const write = isComment(activity)
      ? onToggleChildReaction?.bind(null, kind, activity)
      : onToggleReaction?.bind(null, kind, activity);
    if (!write) return;
    const start = Date.now();
    let added: FeedReaction | undefined;
    try {
      added = await write(data, options, wasActive);
    } catch {
      return; // the list has told
    }
    const time = Date.now() - start;

    if (isBookmark(kind)) {
      QVAlerts.showToast(wasActive ? strings.bookmarks.removed : strings.bookmarks.added);
    }
    if (added && time > constants.REACTION_TIME_THRESHOLD_MS) {
      QVAnalytics.event(STREAM.REACTION.SLOW, {
        TimeInMilliseconds: time,
        Screen: 'Thread',
        Type: kind,
      });
    }
    if (added ? !wasActive : isBookmark(kind)) {
      report(!added ? 'Unbookmark' : isBookmark(kind) ? 'Bookmark' : ucfirst(kind));
      QVAnalytics.trackStreamReaction(kind, flattened(activity));
    }
    onPressPostReaction?.(kind);
  };
  const toggle = (kind: string, wasActive: boolean) =>
    userCanPostPermission
      ? change(kind, wasActive)
      : QVAlerts.showToast(strings.groups.disabledForQuorvane);

  const reply = () => {
    const isReply = isComment(activity) && activity.parent;
    const text = isComment(activity) ? activity.data?.object : undefined;
    onPressReply?.(authorOf(activity), (isReply && parentActivity) || activity, text);
  };

  const share = async () => {
    onPressShare?.();
    if (await copyAddress(activity)) report('Share');
  };

  return (
    <View style={styles.bar} {...qvTestID(testIds.REACTIONS_CONTAINER)} accessible={false}>
      <View style={styles.buttons}>
        <ReactionToggleButton
          kind="love"
          aria-label="Like"
          own_reactions={own}
          inactiveIcon={heart}
          activeIcon={heartActive}
          onPress={toggle}
        />
        <ReactionToggleButton
          kind="chat"
          aria-label={strings.labels.reply}
          inactiveIcon={chat}
          onPress={reply}
        />
        <ReactionToggleButton
          kind={bookmarkKind(activity)}
          aria-label="Bookmark"
          own_reactions={own}
          inactiveIcon={bookmark}
          activeIcon={bookmarkActive}
          onPress={toggle}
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
  // Large type puts the counts on a line of their own.
  bar: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    paddingLeft: 8,
    paddingRight: 16,
  },
  buttons: { flexDirection: 'row' },
});

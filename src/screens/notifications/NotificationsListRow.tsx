/*
 * Draws one notification as a row that can be pressed to open it or swiped to delete it. The
 * sentence is put together from the first activity's actor, the number of actors, a description
 * chosen by verb, and the group's name. The row itself remembers that it was pressed or is being
 * deleted, so its look changes at once, while the parent does the requests and supplies the new
 * data.
 */
import { useState, type ReactNode } from 'react';
import { Platform, View } from 'react-native';
import { AvatarImage } from '@/components/images/AvatarImage';
import { MemberRoleBadge } from '@/components/images/MemberRoleBadge';
import { QVCachedImage } from '@/components/images/QVCachedImage';
import { QVText } from '@/components/QVText';
import { SwipeRow } from '@/components/swipe/SwipeRow';
import { SwipeRowButton } from '@/components/swipe/SwipeRowButton';
import { UnreadMark } from '@/components/UnreadMark';
import { getPermissions } from '@/lib/commonUtils';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { createStyles } from '@/resources/createStyles';
import { useShowTimeBelow } from '@/resources/device';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import type { FeedActivity } from '@/services/feeds/types';
import type { NotificationGroup } from './toNotificationGroups';

interface Props {
  activityGroup: NotificationGroup;
  onPressNotification: (group: NotificationGroup) => void;
  /** Resolves with false if the notification couldn't be deleted. */
  onPressDelete: (group: NotificationGroup) => Promise<boolean>;
}

const { alerts, notifications: texts, labels } = strings;
const { reactions } = images;
/** Images for the combinations of reactions, with their widths. The first one that matches is shown. */
const badges = [
  [['love', 'smile', 'strong'], reactions.heartSmileStrongBadges, 64],
  [['smile', 'strong'], reactions.smileStrongBadges, 42],
  [['love', 'strong'], reactions.heartStrongBadges, 42],
  [['love', 'smile'], reactions.heartSmileBadges, 42],
  [['love'], reactions.loveBadge, 20],
  [['smile'], reactions.smileBadge, 20],
  [['strong'], reactions.strongBadge, 20],
] as const;

function ReactionBadges({ activities }: { activities: readonly FeedActivity[] }) {
  const styles = useStyles();
  // Several members can react in the same way, so the verbs are reduced to a set first.
  const verbs = new Set(activities.map(({ verb }) => verb));
  // Larger combinations must stay ahead of their parts in `badges`, or `love` alone would match
  // first. For example, the verbs love, strong and love lack `smile`, so the first two entries
  // fail and the third, 42 wide, is shown.
  const badge = badges.find(([reactionVerbs]) => reactionVerbs.every((kind) => verbs.has(kind)));
  // Verbs without an image leave the sentence without a badge.
  if (!badge) return null;
  const [reactionVerbs, source, width] = badge;
  return (
    <View style={styles.inline}>
      <QVCachedImage source={source} alt={reactionVerbs.join(', ')} style={{ width, height: 20 }} />
    </View>
  );
}

type Kind = 'mention' | 'reply' | 'reaction';
/** Notification kinds by verb. All other verbs are reactions. */
const kindsByVerb: Partial<Record<string, Kind>> = { post: 'mention', comment: 'reply' };

/** Text between the names of the members and the name of the group. */
const descriptions: Record<Kind, (activities: readonly FeedActivity[]) => ReactNode> = {
  // The entries are functions because the text for reactions needs the activities for its badges.
  mention: () => texts.mentionedYouIn,
  reply: () => texts.repliedToYourMessage,
  reaction: (activities) => (
    <>
      {texts.reacted}
      <ReactionBadges activities={activities} />
      {texts.toYourMessageIn}
    </>
  ),
};

/** Text of a notification: who did what, and in which group. */
function NotificationText({ group, lines }: { group: NotificationGroup; lines?: number }) {
  const styles = useStyles();
  const { verb, activities, actor_count: actors } = group;
  // Only the first activity supplies the name, role and group; the other members are just counted.
  // If there are no activities, the `{}` below prevents a crash and the label for a deleted user
  // is shown.
  const [activity] = activities;
  const { actor, feedName, object } = activity ?? {};
  // A disabled account is treated like one without data: its name is replaced and its role isn't
  // looked up, so no badge appears either.
  const isActive = Boolean(actor?.data) && !actor?.data?.disabled;
  const role = isActive ? getPermissions(actor, activity)?.role : undefined;
  // The named member is part of the count: 3 actors give " and 2 more", and 1 actor adds nothing.
  // The group's name comes from the post if `object` is one. In a mention, `object` can be plain
  // text, and the activity has the name itself.
  return (
    <QVText numberOfLines={lines} style={styles.sentence}>
      <QVText style={styles.strong}>{isActive ? actor?.data?.name : labels.deletedUser}</QVText>
      {role?.showBadge ? (
        <>
          {' '}
          <View style={styles.inline}>
            <MemberRoleBadge useImage role={role} />
          </View>
        </>
      ) : null}
      {actors > 1 ? ` and ${actors - 1} more` : null}
      {descriptions[kindsByVerb[verb] ?? 'reaction'](activities)}
      <QVText style={styles.strong}>
        {typeof object === 'object' ? object.feedName : feedName}
      </QVText>
    </QVText>
  );
}

const confirmDelete = (onConfirm: () => void) =>
  QVAlerts.showDestructiveAlertWithCancel(
    alerts.deleteNotificationTitle,
    alerts.deleteNotificationMessage,
    labels.delete,
    onConfirm,
    labels.keepIt,
  );

/** Row in the list of notifications. The member can delete the notification by swiping the row. */
export function NotificationsListRow({ activityGroup, onPressNotification, onPressDelete }: Props) {
  const styles = useStyles();
  // These states contain the notification instead of a boolean, so that a refetch resets them: `activityGroup` is then a new object.
  const [openedGroup, setOpenedGroup] = useState<NotificationGroup>();
  const [groupBeingDeleted, setGroupBeingDeleted] = useState<NotificationGroup>();
  // A pressed row looks read immediately, without waiting for the server. After a refetch,
  // `is_read` alone decides again.
  const isRead = activityGroup.is_read || openedGroup === activityGroup;
  const isDeleting = groupBeingDeleted === activityGroup;
  const [activity] = activityGroup.activities;
  // The picture is also withheld for a disabled account, to match the name in the text.
  const { profileImage, disabled } = activity?.actor?.data ?? {};
  const isDateBelow = useShowTimeBelow();
  // During deletion the row is dimmed and can be neither swiped nor pressed, which prevents a
  // second request. The sentence is cut after three lines only while the date stands beside it;
  // with the date below, it may take the height it needs.
  return (
    <View aria-busy={isDeleting} style={[styles.row, !isRead && styles.unread]}>
      <SwipeRow
        disabled={isDeleting}
        confirmDelete={confirmDelete}
        onPressDelete={() => {
          // Set before the request starts, so that the row is blocked while it runs.
          setGroupBeingDeleted(activityGroup);
          // Only `false` makes the row usable again. After a success it stays blocked until the
          // refreshed list no longer contains it.
          void onPressDelete(activityGroup).then(
            (isDeleted) => isDeleted || setGroupBeingDeleted(undefined),
          );
        }}
      >
        <SwipeRowButton
          disabled={isDeleting}
          onPress={() => {
            setOpenedGroup(activityGroup);
            onPressNotification(activityGroup);
          }}
          style={[styles.content, isDeleting && styles.deleting]}
        >
          {!isRead && <UnreadMark />}
          <AvatarImage source={disabled ? null : profileImage} />
          <View style={[styles.texts, isDateBelow && styles.stacked]}>
            <NotificationText group={activityGroup} lines={isDateBelow ? undefined : 3} />
            <QVText style={[styles.date, isDateBelow && styles.dateBelow]}>
              {activityGroup.date}
            </QVText>
          </View>
        </SwipeRowButton>
      </SwipeRow>
    </View>
  );
}

/**
 * Later styles in an array win: `unread` replaces the background of `row`, and `dateBelow` removes
 * the left padding of `date`.
 */
const useStyles = createStyles({
  row: { overflow: 'hidden', backgroundColor: '$white' },
  unread: { backgroundColor: '$notificationBackground' },
  content: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 62,
    paddingVertical: 10,
    paddingLeft: 16,
  },
  deleting: { opacity: 0.4 },
  texts: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  stacked: { flexDirection: 'column', alignItems: 'flex-start', gap: 4, paddingRight: 16 },
  sentence: { flexShrink: 1, fontSize: 16, lineHeight: 18 },
  strong: { fontFamily: '$fontPrimarySemiBold' },
  // Centers an image in the text. iOS aligns it with the baseline instead and ignores margins, but not `transform`.
  inline: {
    verticalAlign: 'middle',
    transform: Platform.OS === 'ios' ? [{ translateY: 5 }] : undefined,
  },
  date: {
    flexShrink: 0,
    marginRight: 16,
    paddingLeft: 8,
    fontSize: 12,
    lineHeight: 16,
    textAlign: 'right',
    color: '$feedHeaderSecondaryText',
  },
  dateBelow: { paddingLeft: 0 },
});

import { useState, type ReactNode } from 'react';
import { Platform, Pressable, View } from 'react-native';
import { AvatarImage } from '@/components/images/AvatarImage';
import { MemberRoleBadge } from '@/components/images/MemberRoleBadge';
import { QVCachedImage } from '@/components/images/QVCachedImage';
import { QVText } from '@/components/QVText';
import { SwipeRow } from '@/components/swipe/SwipeRow';
import { UnreadMark } from '@/components/UnreadMark';
import { getPermissions } from '@/lib/commonUtils';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { createStyles } from '@/resources/createStyles';
import { useIsTimeBelow } from '@/resources/device';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import type { FeedActivity } from '@/services/feeds/types';
import type { NotificationGroup } from './readNotifications';

interface Props {
  activityGroup: NotificationGroup;
  onPressNotification: (group: NotificationGroup) => void;
  /** Answers whether it is deleted. */
  onPressDelete: (group: NotificationGroup) => Promise<boolean>;
}

const { alerts, notifications: texts, labels } = strings;
const { reactions } = images;
const badges = [
  [['love', 'smile', 'strong'], reactions.heartSmileStrongBadges, 64],
  [['smile', 'strong'], reactions.smileStrongBadges, 42],
  [['love', 'strong'], reactions.heartStrongBadges, 42],
  [['love', 'smile'], reactions.heartSmileBadges, 42],
  [['love'], reactions.loveBadge, 20],
  [['smile'], reactions.smileBadge, 20],
  [['strong'], reactions.strongBadge, 20],
] as const;

function Feelings({ activities }: { activities: readonly FeedActivity[] }) {
  const styles = useStyles();
  const felt = new Set(activities.map(({ verb }) => verb));
  const badge = badges.find(([kinds]) => kinds.every((kind) => felt.has(kind)));
  if (!badge) return null;
  const [kinds, source, width] = badge;
  return (
    <View style={styles.inline}>
      <QVCachedImage source={source} alt={kinds.join(', ')} style={{ width, height: 20 }} />
    </View>
  );
}

type Kind = 'mention' | 'reply' | 'reaction';
/** By the feed's verb. The others are feelings. */
const kinds: Partial<Record<string, Kind>> = { post: 'mention', comment: 'reply' };

/** What somebody did, up to where. */
const deeds: Record<Kind, (activities: readonly FeedActivity[]) => ReactNode> = {
  mention: () => texts.mentionedYouIn,
  reply: () => texts.repliedToYourMessage,
  reaction: (activities) => (
    <>
      {texts.reacted}
      <Feelings activities={activities} />
      {texts.toYourMessageIn}
    </>
  ),
};

/** Who it was, how many others, what they did and where. */
function Sentence({ group, lines }: { group: NotificationGroup; lines?: number }) {
  const styles = useStyles();
  const { verb, activities, actor_count: actors } = group;
  const [activity] = activities;
  const { actor, feedName, object } = activity ?? {};
  const isThere = Boolean(actor?.data) && !actor?.data?.disabled;
  const role = isThere ? getPermissions(actor, activity)?.role : undefined;
  return (
    <QVText numberOfLines={lines} style={styles.sentence}>
      <QVText style={styles.strong}>{isThere ? actor?.data?.name : labels.deletedUser}</QVText>
      {role?.showBadge ? (
        <>
          {' '}
          <View style={styles.inline}>
            <MemberRoleBadge useImage role={role} />
          </View>
        </>
      ) : null}
      {actors > 1 ? ` and ${actors - 1} more` : null}
      {deeds[kinds[verb] ?? 'reaction'](activities)}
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

/** One line of the member's notifications. */
export function NotificationsListRow({ activityGroup, onPressNotification, onPressDelete }: Props) {
  const styles = useStyles();
  const [pressed, setPressed] = useState<NotificationGroup>();
  const [deleted, setDeleted] = useState<NotificationGroup>();
  const isRead = activityGroup.is_read || pressed === activityGroup;
  const isLeaving = deleted === activityGroup;
  const [activity] = activityGroup.activities;
  const { profileImage, disabled } = activity?.actor?.data ?? {};
  const isDateBelow = useIsTimeBelow();
  return (
    <View aria-busy={isLeaving} style={[styles.row, !isRead && styles.unread]}>
      <SwipeRow
        disabled={isLeaving}
        confirmDelete={confirmDelete}
        onPressDelete={() => {
          setDeleted(activityGroup);
          void onPressDelete(activityGroup).then((isDone) => isDone || setDeleted(undefined));
        }}
      >
        <Pressable
          role="button"
          disabled={isLeaving}
          onPress={() => {
            setPressed(activityGroup);
            onPressNotification(activityGroup);
          }}
          style={[styles.content, isLeaving && styles.leaving]}
        >
          {!isRead && <UnreadMark />}
          <AvatarImage source={disabled ? null : profileImage} />
          <View style={[styles.texts, isDateBelow && styles.stacked]}>
            <Sentence group={activityGroup} lines={isDateBelow ? undefined : 3} />
            <QVText style={[styles.date, isDateBelow && styles.dateBelow]}>
              {activityGroup.date}
            </QVText>
          </View>
        </Pressable>
      </SwipeRow>
    </View>
  );
}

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
  leaving: { opacity: 0.4 },
  texts: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  stacked: { flexDirection: 'column', alignItems: 'flex-start', gap: 4, paddingRight: 16 },
  sentence: { flexShrink: 1, fontSize: 16, lineHeight: 18 },
  strong: { fontFamily: '$fontPrimarySemiBold' },
  // Phones stand it on the line, and leave out the margins of what stands in a text. Browsers go by the style.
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

/*
 * Draws one member of the likes list with picture, name and role badge, and reports a press with
 * the complete actor. A disabled account, or one without data, appears as a deleted user without
 * picture and badge.
 */
import { Pressable } from 'react-native';
import { AvatarImage } from '@/components/images/AvatarImage';
import { MemberRoleBadge } from '@/components/images/MemberRoleBadge';
import { QVText } from '@/components/QVText';
import { getPermissions } from '@/lib/commonUtils';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import type { ActivityGroup, FeedUser } from '@/services/feeds/types';

interface Props {
  activityGroup: ActivityGroup;
  onPressUser?: (actor: FeedUser) => void;
}

/** Row with a member who liked the post, comment or reply. */
export function ReactionsListRow({ activityGroup, onPressUser }: Props) {
  const styles = useStyles();
  // The row is drawn from the group's first activity. An empty group gives `undefined` here, and
  // the row then renders nothing. The styles hook stands above that early return because hooks
  // must run in the same order on each render.
  const [activity] = activityGroup.activities;
  const actor = activity?.actor;
  if (!actor) return null;
  // Dropping the data of a disabled account in one place keeps its name, picture and role out of
  // the row together. The press handler still receives the original `actor`, including that data.
  const data = actor.data?.disabled ? undefined : actor.data;
  return (
    <Pressable
      role="button"
      onPress={() => onPressUser?.(actor)}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <AvatarImage source={data?.profileImage} />
      <QVText numberOfLines={2} style={styles.name}>
        {data ? data.name : strings.labels.deletedUser}
      </QVText>
      {data && (
        <MemberRoleBadge role={getPermissions(actor, activity)?.role} style={styles.badge} />
      )}
    </Pressable>
  );
}

const useStyles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 64,
    paddingHorizontal: 16,
    backgroundColor: '$white',
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  badge: { alignSelf: 'center' },
  name: { flexShrink: 1, fontSize: 16, lineHeight: 22 },
});

/*
 * Shows the author's photo, name and role badge as one button, followed by the time and the menu.
 * Two conditions decide what is shown of the author: `hasBlockedMe` from the caller, and whether
 * the record still has a usable account. If either one speaks against it, a fixed label replaces
 * the name, the photo source is null and the badge is left out. The time stands at the right of
 * the name or, if `useShowTimeBelow` says so, below it.
 */
import { Pressable, View } from 'react-native';
import { AvatarImage } from '@/components/images/AvatarImage';
import { MemberRoleBadge } from '@/components/images/MemberRoleBadge';
import { KebabMenu } from '@/components/menus/KebabMenu';
import { QVText } from '@/components/QVText';
import { getPermissions } from '@/lib/commonUtils';
import { createStyles } from '@/resources/createStyles';
import { useShowTimeBelow, useFirstLineOffset } from '@/resources/device';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { StreamHelper } from '@/services/feeds/StreamHelper';
import { getAuthor, flattenRecord, type PostOrComment } from '@/services/members/authors';
import type { KebabMenuItem } from '@/services/members/postMenu';

interface Props {
  record: PostOrComment;
  /** Whether the author has blocked the signed-in member. Their name and photo are then hidden. */
  hasBlockedMe: boolean;
  menuItems: readonly KebabMenuItem[];
  onPressAuthor?: () => void;
  onPressMenu?: () => void;
}

/** Author, time and menu of a post or comment. */
export function AuthorLine({ record, hasBlockedMe, menuItems, onPressAuthor, onPressMenu }: Props) {
  const styles = useStyles();
  const author = getAuthor(record);
  // A disabled account may still have its data, and an actor may come with an error and no data.
  // Both count as deleted.
  const isActiveAuthor = Boolean(author?.data) && !author?.disabled;
  const { blockedUser, deletedUser } = strings.labels;
  // The block is checked first, so its label also wins over that of a deleted account. An active
  // author with an empty or missing name gets the label for deleted accounts.
  const name = hasBlockedMe ? blockedUser : (isActiveAuthor && author?.data?.name) || deletedUser;
  const isTimeBelow = useShowTimeBelow();
  // 20 is the line height of the name and the time. The result is the top margin of the menu
  // button.
  const firstLineOffset = useFirstLineOffset(20);
  const role = getPermissions(author, flattenRecord(record))?.role;
  return (
    <View
      {...qvTestID(testIds.POST_MESSAGE_CONTAINER_INNER)}
      accessible={false}
      style={styles.line}
    >
      <View style={isTimeBelow ? styles.stacked : styles.texts}>
        <Pressable
          role="button"
          aria-label={name}
          disabled={!isActiveAuthor || !onPressAuthor}
          onPress={onPressAuthor}
          style={styles.author}
        >
          {({ pressed }) => (
            <>
              <View {...qvTestID(testIds.POST_AVATAR)} accessible={false}>
                <AvatarImage
                  source={isActiveAuthor && !hasBlockedMe ? author?.data?.profileImage : null}
                  style={styles.avatar}
                />
              </View>
              <QVText
                numberOfLines={2}
                style={[styles.name, pressed && styles.pressed]}
                {...qvTestID(`${testIds.POST_USERNAME}.${name}`)}
              >
                {name}
              </QVText>
              {isActiveAuthor && !hasBlockedMe ? <MemberRoleBadge useImage role={role} /> : null}
            </>
          )}
        </Pressable>
        <QVText
          style={[styles.time, isTimeBelow && styles.timeBelow]}
          {...qvTestID(testIds.POST_TIMESTAMP)}
        >
          {StreamHelper.getTimeFromActivity(record)}
        </QVText>
      </View>
      <KebabMenu
        menuItems={menuItems}
        onPressKebabMenu={onPressMenu}
        style={[styles.menu, { marginTop: firstLineOffset }]}
      />
    </View>
  );
}

/**
 * In `timeBelow`, 32 is the photo's width of 24 plus the gap of 8, so the time lines up with the
 * name above it. Beside the name, `time` keeps its width and its automatic left margin pushes it
 * to the right, while a long name shrinks and wraps.
 */
const useStyles = createStyles({
  line: { flexDirection: 'row', alignItems: 'flex-start', paddingHorizontal: 16 },
  texts: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  stacked: { flex: 1, alignItems: 'flex-start', paddingBottom: 12 },
  author: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 44,
    flexShrink: 1,
  },
  avatar: { width: 24, height: 24 },
  name: { flexShrink: 1, minWidth: 0, marginVertical: 10, fontSize: 14, lineHeight: 20 },
  pressed: { color: '$primary' },
  time: {
    flexShrink: 0,
    marginLeft: 'auto',
    fontSize: 14,
    lineHeight: 20,
    color: '$feedHeaderSecondaryText',
  },
  timeBelow: { marginLeft: 32 },
  // The touch target of the menu button overlaps the time, but the three dots don't.
  menu: { marginLeft: -10, marginRight: -8 },
});

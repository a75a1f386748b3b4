/*
 * Renders the row of the composer that names the group to post in. It has no state of its own: the
 * parent passes the selection and decides what a tap does. Without a group, an icon and a prompt
 * take the place of the group's image and name.
 */
import { Image } from '@/platform/Image';
import { Pressable } from 'react-native';
import { AvatarImage } from '@/components/images/AvatarImage';
import { QVText } from '@/components/QVText';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import type { PartialGroup } from '@/services/navigation/routeParams';

type Props = { selectedGroup: PartialGroup | null; disabled: boolean; onPress: () => void };

/** Shows the selected group, and opens the list of groups. */
export function ChooseGroupButton({ selectedGroup, disabled, onPress }: Props) {
  // The JSX below calls another hook, `useStyleVariables`, so an early return must not be added
  // between the two.
  const styles = useStyles();
  return (
    <Pressable
      {...qvTestID(testIds.POSTING_CHOOSE_GROUP)}
      role="button"
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      {selectedGroup ? (
        <AvatarImage source={selectedGroup.image} style={styles.groupImage} />
      ) : (
        <Image source={images.icons.groupsList} style={styles.groupImage} />
      )}
      <QVText numberOfLines={2} style={styles.name}>
        {selectedGroup?.name ?? strings.groups.chooseGroup}
      </QVText>
      <Image
        source={images.icons.downArrowLarge}
        tintColor={useStyleVariables().$primary}
        style={styles.arrow}
      />
    </Pressable>
  );
}

/**
 * The row has a minimum height, not a fixed one: a name with two lines needs 2 × 22 + 2 × 8 + 1 =
 * 61, more than 56. `flex: 1` on the name keeps the arrow at the end of the row.
 */
const useStyles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    paddingVertical: 8,
    paddingHorizontal: 16,
    borderBottomWidth: 1,
    borderColor: '$separatorAlt',
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  groupImage: { width: 30, height: 30 },
  name: { flex: 1, fontFamily: '$fontPrimaryMedium', lineHeight: 22 },
  arrow: { width: 24, height: 24 },
});

/*
 * Turns the relationship worked out by `getRelationship` into a line of text, or into nothing for
 * a verified match. Only the label of an unverified member can be pressed, to ask for an
 * explanation.
 */
import { Image } from '@/platform/Image';
import { Pressable } from 'react-native';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { QVText } from '../QVText';
import { getRelationship } from './introduction';
import type { ShownMember } from './memberAnswers';

type Props = {
  user: ShownMember;
  /** Called when the member asks what "unverified" means. */
  onPressInfo: () => void;
};

/** Text about the relationship between the signed-in member and the other one, such as "Invitation sent". */
export function RelationshipLabel({ user, onPressInfo }: Props) {
  const styles = useStyles();
  // The icon's tint is a plain prop outside `createStyles`, so it needs the variable's value, not
  // its name.
  const { $feedHeaderSecondaryText } = useStyleVariables();
  const relation = getRelationship(user);
  if (!relation) return null;
  // Shared by both results below, so the plain and the pressable label look alike.
  const text = (
    <QVText style={[styles.text, relation.isPending && styles.pending]}>{relation.text}</QVText>
  );
  if (!relation.isUnverified) return text;
  return (
    <Pressable
      role="button"
      onPress={onPressInfo}
      style={({ pressed }) => [styles.ask, pressed && styles.pressed]}
    >
      {text}
      <Image
        source={images.icons.aboutUs} // an "i" in a circle
        tintColor={$feedHeaderSecondaryText}
        style={styles.icon}
      />
    </Pressable>
  );
}

/**
 * `ask` enlarges the touch area without moving its neighbours: a height of 44 less two margins of
 * 12 takes up 20, one line of text. The horizontal margins of -8 cancel the padding, which keeps
 * the text aligned with the column.
 */
const useStyles = createStyles({
  text: {
    flexShrink: 1,
    marginBottom: 2,
    fontSize: 14,
    lineHeight: 20,
    color: '$feedHeaderSecondaryText',
  },
  pending: { fontFamily: '$fontPrimaryMedium', color: '$primary' },
  ask: {
    alignSelf: 'flex-start',
    minHeight: 44,
    marginVertical: -12,
    marginHorizontal: -8,
    paddingHorizontal: 8,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    borderRadius: 8,
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  icon: { width: 16, height: 16 },
});

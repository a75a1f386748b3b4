import { Image } from '@/platform/Image';
import { Pressable, View } from 'react-native';
import { QVText } from '@/components/QVText';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';

interface Props {
  /** Shown in lists that mix the posts of several groups. */
  groupName?: string;
  onPressGroup?: () => void;
  isPinned: boolean;
  /** Text that a comment replies to, for comments shown outside of their thread. */
  blurb?: string;
}

/** Top of a card: the post's group, whether it is pinned, and the text that a comment replies to. May be empty. */
export function CardHeader({ groupName, onPressGroup, isPinned, blurb }: Props) {
  const styles = useStyles();
  const { $feedHeaderSecondaryText } = useStyleVariables();
  if (!groupName && !isPinned && !blurb) return null;
  return (
    <View {...qvTestID(testIds.POST_HEADER)} accessible={false}>
      {groupName ? (
        <Pressable
          role="button"
          disabled={!onPressGroup}
          onPress={onPressGroup}
          style={styles.group}
        >
          {({ pressed }) => (
            <QVText style={[styles.groupName, pressed && styles.pressed]}>{groupName}</QVText>
          )}
        </Pressable>
      ) : null}
      {isPinned && (
        <View style={styles.pinned}>
          <Image
            source={images.icons.pinned}
            tintColor={$feedHeaderSecondaryText}
            contentFit="contain"
            accessible={false}
            style={styles.pin}
          />
          <QVText style={styles.pinnedText}>{strings.feed.pinned}</QVText>
        </View>
      )}
      {blurb ? (
        <QVText numberOfLines={2} style={styles.blurb}>
          {blurb}
        </QVText>
      ) : null}
    </View>
  );
}

const useStyles = createStyles({
  // The touch target extends down to the author's photo.
  group: {
    alignSelf: 'flex-start',
    marginBottom: -10,
    paddingTop: 14,
    paddingBottom: 10,
    paddingHorizontal: 16,
  },
  groupName: {
    fontFamily: '$fontPrimarySemiBold',
    fontSize: 14,
    lineHeight: 20,
    color: '$feedHeaderSecondaryText',
  },
  pressed: { color: '$primary' },
  pinned: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingTop: 12,
    paddingHorizontal: 16,
  },
  pin: { width: 10, height: 15 },
  pinnedText: { fontSize: 12, lineHeight: 16, color: '$feedHeaderSecondaryText' },
  blurb: {
    marginTop: 12,
    marginHorizontal: 16,
    fontFamily: '$fontTitle',
    fontSize: 14,
    lineHeight: 20,
  },
});

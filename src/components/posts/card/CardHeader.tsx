import { Image } from '@/platform/Image';
import { Pressable, View } from 'react-native';
import { QVText } from '@/components/QVText';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';

interface Props {
  /** Where lists mix several groups. */
  groupName?: string;
  onPressGroup?: () => void;
  isPinned: boolean;
  /** What a comment answers, where it stands alone. */
  blurb?: string;
}

/** Where a post comes from. Nothing when that is plain. */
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
  // It reaches down to the author's picture.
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

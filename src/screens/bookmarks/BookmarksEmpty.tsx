/*
 * Tells the member how to add bookmarks when a list has none, worded by `type`: 'post' gives
 * “Select the bookmark icon on any post to add to your library”.
 */
import { View } from 'react-native';
import { QVText } from '@/components/QVText';
import { Image } from '@/platform/Image';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';

export function BookmarksEmpty({ type }: { type: 'post' | 'comment' | 'article' }) {
  const styles = useStyles();
  // `tintColor` is passed as a prop, outside `createStyles`, so the colour needs its actual value
  // here.
  const { $grayIcon } = useStyleVariables();
  return (
    <View style={styles.notice}>
      <Image
        source={images.icons.bookmark}
        tintColor={$grayIcon}
        contentFit="contain"
        style={styles.icon}
      />
      <QVText role="heading" style={styles.title}>
        No bookmarks yet
      </QVText>
      <QVText style={styles.text}>
        {`Select the bookmark icon on any ${type} to add to your library`}
      </QVText>
    </View>
  );
}

/**
 * On a wide screen the notice stays 343 wide and centred. Its padding leaves 343 - 2 × 16 = 311
 * for the text.
 */
const useStyles = createStyles({
  notice: {
    alignSelf: 'center',
    alignItems: 'center',
    maxWidth: 343,
    paddingVertical: 64,
    paddingHorizontal: 16,
  },
  icon: { width: 32, height: 44 },
  title: { marginTop: 16, fontFamily: '$fontTitle', fontSize: 18, lineHeight: 24 },
  text: { marginTop: 8, lineHeight: 22, textAlign: 'center', color: '$feedHeaderSecondaryText' },
});

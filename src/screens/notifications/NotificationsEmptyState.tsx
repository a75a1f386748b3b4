/*
 * Fills the notification list when it has no rows, with a picture, two texts and a link that calls
 * `onOpenFAQ`.
 */
import { Image } from '@/platform/Image';
import { View } from 'react-native';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';

/** Shown when the member has no notifications. */
export function NotificationsEmptyState({ onOpenFAQ }: { onOpenFAQ: () => void }) {
  const styles = useStyles();
  const { youreUpToDate, checkOutCurrentConversations } = strings.notifications;
  // The picture is only decoration, so screen readers skip it. The link is a text nested in the
  // sentence, so that it wraps along with it, and `{' '}` keeps the space that JSX would drop at
  // the line break.
  return (
    <View style={styles.page}>
      <Image
        source={images.graphics.chatting}
        contentFit="contain"
        accessible={false}
        style={styles.image}
      />
      <QVText role="heading" style={styles.title}>
        {youreUpToDate}
      </QVText>
      <QVText style={styles.text}>{checkOutCurrentConversations}</QVText>
      <QVText style={[styles.text, styles.help]}>
        To learn more, visit our{' '}
        <QVText role="link" onPress={onOpenFAQ} style={styles.link}>
          FAQ page
        </QVText>
        .
      </QVText>
    </View>
  );
}

/**
 * `help` follows `text` in the style array, so its top margin of 20 replaces the 10.
 */
const useStyles = createStyles({
  page: { alignItems: 'center', paddingTop: 44, paddingBottom: 28, paddingHorizontal: 28 },
  image: { width: 160, height: 128 },
  title: {
    marginTop: 24,
    fontFamily: '$fontTitle',
    fontSize: 22,
    lineHeight: 26,
    textAlign: 'center',
  },
  text: { marginTop: 10, fontSize: 16, lineHeight: 22, textAlign: 'center' },
  help: { marginTop: 20 },
  link: { color: '$primary' },
});

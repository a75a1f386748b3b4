/*
 * Shows the podcast announcement as a card whose heading is visible at once while the text,
 * picture and button fade in. The card and its button share one callback, and closing or
 * remembering anything is left to the caller.
 */
import { Animated, Pressable } from 'react-native';
import { SimpleButton } from '@/components/buttons/SimpleButton';
import { useFadeIn } from '@/components/overlays/useFadeIn';
import { QVText } from '@/components/QVText';
import { Image } from '@/platform/Image';
import { createStyles } from '@/resources/createStyles';
import { isSmallScreen } from '@/resources/device';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';

/** Card about podcasts. Tapping anywhere on it does the same as its button. */
export function WhatsNewPodcasts({ onPress }: { onPress: () => void }) {
  const styles = useStyles();
  const opacity = useFadeIn(500, 200);
  const { title, podcasts, letsGo } = strings.whatsNew;
  // For touch, the whole card is a target. It is kept out of the accessibility and tab order so
  // that assistive technology and the keyboard reach the heading, text and button inside instead
  // of one large element.
  return (
    <Pressable accessible={false} tabIndex={-1} onPress={onPress} style={styles.card}>
      <QVText role="heading" style={styles.title}>
        {title}
      </QVText>
      <Animated.View style={[styles.content, { opacity }]}>
        <QVText style={styles.text}>{podcasts}</QVText>
        <Image source={images.whatsNew.podcasts} style={styles.picture} contentFit="contain" />
        <SimpleButton text={letsGo} onPress={onPress} style={styles.button} />
      </Animated.View>
    </Pressable>
  );
}

/**
 * Small screens get narrower side padding and smaller text, while the line height stays at 23 for
 * both sizes. The picture's height follows from its width: 320 wide gives 220 high.
 */
const useStyles = createStyles({
  card: {
    paddingTop: 40,
    paddingHorizontal: 16,
    paddingBottom: 10,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: '$grayBorder',
    backgroundColor: '$white',
  },
  title: { fontFamily: '$fontTitle', fontSize: 24, lineHeight: 30, textAlign: 'center' },
  content: { paddingHorizontal: isSmallScreen ? 8 : 16 },
  text: {
    marginVertical: 10,
    fontSize: isSmallScreen ? 16 : 20,
    lineHeight: 23,
    textAlign: 'center',
  },
  picture: { width: '100%', aspectRatio: 320 / 220 },
  button: { marginTop: 12, marginBottom: 0 },
});

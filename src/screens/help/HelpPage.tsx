/*
 * Lays out a help page as a navigation bar above one centred column of image, heading and text.
 * The component keeps no state and knows no route: its callers pass the content and decide what
 * leaving the page does.
 */
import { Image, type ImageProps } from '@/platform/Image';
import { ScrollView, View } from 'react-native';
import { ModalNavBar } from '@/components/buttons/ModalNavBar';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';

type Props = {
  image: ImageProps['source'];
  title: string;
  text: string;
  /**
   * Adds a button on the right. The back button is shown whether or not this is set.
   */
  hasCloseButtonOnRight?: boolean;
  onPressBack: () => void;
};

/** Page with an illustration and a short text. */
export function HelpPage({ image, title, text, hasCloseButtonOnRight, onPressBack }: Props) {
  const styles = useStyles();
  return (
    <View style={styles.page}>
      <ModalNavBar
        showBackButton
        showRightBackButton={hasCloseButtonOnRight}
        showRightButton={false}
        onPressBack={onPressBack}
      />
      <ScrollView contentContainerStyle={styles.content}>
        <Image source={image} style={styles.image} contentFit="contain" />
        <QVText role="heading" aria-level={1} style={styles.title}>
          {title}
        </QVText>
        <QVText style={styles.text}>{text}</QVText>
      </ScrollView>
    </View>
  );
}

/**
 * In `content`, `flexGrow: 1` lets a short page fill the screen and be centred vertically, while a
 * text taller than the screen can still scroll.
 */
const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '$white' },
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 24,
    paddingTop: 16,
    paddingBottom: 64,
  },
  image: { width: 240, height: 190 },
  title: {
    marginTop: 24,
    fontFamily: '$fontTitle',
    fontSize: 24,
    lineHeight: 30,
    textAlign: 'center',
  },
  text: { maxWidth: 340, marginTop: 12, lineHeight: 22, textAlign: 'center' },
});

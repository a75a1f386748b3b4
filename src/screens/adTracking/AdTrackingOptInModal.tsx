/*
 * Lays out a page with a picture, a text and two buttons. It holds no state: the button under the
 * text and the close button both call the same `hide`, so the caller can't tell which one was
 * pressed. The content scrolls, while the close button stays in place above it.
 */
import { Image } from '@/platform/Image';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CloseButton } from '@/components/buttons/CloseButton';
import { SimpleButton } from '@/components/buttons/SimpleButton';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';
import { isSmallScreen } from '@/resources/device';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';

/** Explains the system's tracking prompt before it appears. */
export function AdTrackingOptInModal({ hide }: { hide: () => void }) {
  const styles = useStyles();
  // Keeps the close button clear of the status bar or notch: with an inset of 47 it sits at 47 + 8
  // = 55, without one at 8.
  const { top } = useSafeAreaInsets();
  return (
    <View {...qvTestID(testIds.AD_TRACK_MODAL)} accessible={false} style={styles.page}>
      <ScrollView contentContainerStyle={styles.content}>
        <Image source={images.graphics.adTracking} style={styles.image} contentFit="cover" />
        <View style={styles.sides}>
          <QVText style={styles.text}>{strings.adTracking.subtitle}</QVText>
          <SimpleButton
            {...qvTestID(testIds.AD_TRACK_MODAL_ENABLE)}
            text={strings.whatsNew.letsGo}
            onPress={hide}
            style={styles.button}
          />
        </View>
      </ScrollView>
      <CloseButton
        {...qvTestID(testIds.AD_TRACK_MODAL_DISMISS)}
        onPress={hide}
        style={[styles.close, { top: top + 8 }]}
      />
    </View>
  );
}

/**
 * `flexGrow` lets short content fill the page, so that it can be centred; taller content scrolls.
 * The picture's height follows from its width: 375 wide gives 270 high, 750 wide gives 540.
 */
const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '$white' },
  content: { flexGrow: 1, justifyContent: 'center' },
  image: { width: '100%', aspectRatio: 375 / 270, marginBottom: 10 },
  sides: { paddingHorizontal: isSmallScreen ? 8 : 16 },
  text: { marginVertical: 10, fontSize: 18, lineHeight: 23, textAlign: 'center' },
  button: { marginTop: 12, marginBottom: 10 },
  close: { position: 'absolute', right: 2 },
});

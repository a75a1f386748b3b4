/*
 * Shows one picture in a black modal that can be zoomed and closed. A spinner lies over the
 * picture until loading ends. The viewer has no open or closed state of its own: it reports the
 * wish to close, and the parent has to unmount it.
 */
import { Image } from '@/platform/Image';
import { useState } from 'react';
import { ActivityIndicator, ScrollView, View } from 'react-native';
import { Modal } from '@/platform/Modal';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { CloseButton } from '../buttons/CloseButton';

interface Props {
  /** URL of the image. */
  source: string;
  /**
   * Called by the close button and by the modal's own close request, such as the Android back
   * button.
   */
  onClose: () => void;
}

/** Full-screen image viewer, visible while mounted. */
export function PictureViewer({ source, onClose }: Props) {
  const styles = useStyles();
  const { $primary } = useStyleVariables();
  const { top } = useSafeAreaInsets();
  // Starts as true and is never set back to true, so the spinner belongs to the first load after
  // mounting.
  const [isLoading, setIsLoading] = useState(true);
  return (
    <Modal
      label="Photo"
      transparent
      statusBarTranslucent
      animationType="fade"
      onRequestClose={onClose}
    >
      <View style={styles.page}>
        <ScrollView
          maximumZoomScale={4}
          centerContent
          showsHorizontalScrollIndicator={false}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={styles.content}
        >
          <Image
            source={source}
            contentFit="contain"
            accessibilityLabel="Photo"
            onLoadEnd={() => setIsLoading(false)}
            style={styles.image}
          />
        </ScrollView>
        {isLoading && (
          <View style={styles.loading}>
            <ActivityIndicator color={$primary} />
          </View>
        )}
        <CloseButton
          size={24}
          tintColor="#ffffff"
          pressedColor="rgba(255, 255, 255, 0.2)"
          onPress={onClose}
          style={[styles.close, { top: top + 8 }]}
        />
      </View>
    </Modal>
  );
}

/**
 * The content grows to the height of the scroll view, which gives the flexible image its room. The
 * spinner's top edge sits at 50%, and the margin of -24, half of its height of 48, moves its
 * centre there.
 */
const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '#000000' },
  content: { flexGrow: 1 },
  image: { flex: 1, width: '100%' },
  loading: {
    position: 'absolute',
    top: '50%',
    alignSelf: 'center',
    width: 48,
    height: 48,
    marginTop: -24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
    backgroundColor: 'white',
  },
  close: { position: 'absolute', right: 8 },
});

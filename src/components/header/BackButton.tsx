/*
 * Renders the platform's back image as a button with the shared header button styles. It doesn't
 * navigate by itself: a press goes straight to `onPress`, and without a handler nothing happens.
 */
import { Image } from '@/platform/Image';
import { Pressable } from 'react-native';
import { useStyleVariables } from '@/resources/createStyles';
import { isAndroid, useIsNarrow } from '@/resources/device';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { testIds } from '@/resources/testIds';
import { useButtonStyles } from '../buttons/buttonStyles';

/** Back button in the header. Unlike other header buttons, forms can't disable it. */
export function BackButton({ onPress }: { onPress?: () => void }) {
  const styles = useButtonStyles();
  const isNarrow = useIsNarrow();
  const { $primary } = useStyleVariables();
  // `style` is a function because `Pressable` passes the pressed state to it. `navBarPressed`
  // comes last, so that it wins over the other two styles during a press.
  return (
    <Pressable
      {...qvTestID(testIds.BACK_BTN)}
      role="button"
      aria-label="Back"
      onPress={onPress}
      style={({ pressed }) => [
        styles.navBarIconButtonContainer,
        isNarrow && styles.narrow,
        pressed && styles.navBarPressed,
      ]}
    >
      <Image
        source={isAndroid ? images.backButtonAndroid : images.backButton}
        tintColor={$primary}
        style={styles.navBarIcon}
      />
    </Pressable>
  );
}

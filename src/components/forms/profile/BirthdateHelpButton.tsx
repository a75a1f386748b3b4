import { Image } from '@/platform/Image';
import { Pressable } from 'react-native';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';

/** Beside the question: why it is asked. */
export function BirthdateHelpButton({ onPress }: { onPress: () => void }) {
  const styles = useStyles();
  const { $grayIcon } = useStyleVariables();
  return (
    <Pressable
      role="button"
      aria-label="Why do we need your birthdate?"
      onPress={onPress}
      style={({ pressed }) => [styles.help, pressed && styles.pressed]}
    >
      <Image source={images.icons.help} tintColor={$grayIcon} style={styles.icon} />
    </Pressable>
  );
}

const useStyles = createStyles({
  help: {
    width: 44,
    height: 44,
    marginTop: -4,
    marginRight: -8,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  icon: { width: 24, height: 24 },
});

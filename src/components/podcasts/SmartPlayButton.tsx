import { Pressable } from 'react-native';
import type { DiscoverItem } from '@/lib/discoverItems';
import { Image } from '@/platform/Image';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { useIsPlaying } from './useIsPlaying';

/** The button at the end of an episode's row. It shows whether that is the one playing now. */
export function SmartPlayButton({ item, onPress }: { item: DiscoverItem; onPress: () => void }) {
  const styles = useStyles();
  const { $primary } = useStyleVariables();
  const isPlaying = useIsPlaying(item);
  const { pauseInACircleSmall, playInACircleSmall } = images.buttons;
  return (
    <Pressable
      role="button"
      aria-label={`${isPlaying ? 'Pause' : 'Play'} ${item.title}`}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <Image
        source={isPlaying ? pauseInACircleSmall : playInACircleSmall}
        tintColor={$primary}
        style={styles.icon}
      />
    </Pressable>
  );
}

const useStyles = createStyles({
  button: {
    width: 44,
    height: 44,
    marginLeft: 5,
    marginRight: 8,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  icon: { width: 25, height: 25 },
});

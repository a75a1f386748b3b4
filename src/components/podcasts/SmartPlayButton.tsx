/*
 * Draws a play or pause button whose icon and label follow the player. It doesn't start or stop
 * anything itself: a press goes to the parent through `onPress`, and the look changes once
 * `useIsPlaying` reports a new state.
 */
import { StyleSheet } from 'react-native';
import type { DiscoverItem } from '@/lib/discoverItems';
import { useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { IconButton } from '../buttons/IconButton';
import { useIsPlaying } from './useIsPlaying';

/** Play or pause button in an episode's row. */
export function SmartPlayButton({ item, onPress }: { item: DiscoverItem; onPress: () => void }) {
  const { $primary } = useStyleVariables();
  const isPlaying = useIsPlaying(item);
  const { pauseInACircleSmall, playInACircleSmall } = images.buttons;
  // The title in the label tells the buttons of a list apart for screen readers.
  return (
    <IconButton
      label={`${isPlaying ? 'Pause' : 'Play'} ${item.title}`}
      icon={isPlaying ? pauseInACircleSmall : playInACircleSmall}
      size={25}
      tintColor={$primary}
      onPress={onPress}
      style={styles.button}
    />
  );
}

const styles = StyleSheet.create({ button: { marginLeft: 5, marginRight: 8 } });

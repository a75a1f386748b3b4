/*
 * Draws the controls of the podcast player: a position slider between two times, with a row of
 * buttons below. Nothing here holds playback state. `PlayerControls` receives the result of
 * `usePlayback`, shows its values and sends taps and drags back to it, so a change becomes visible
 * only when that hook returns new values.
 */
import { ActivityIndicator, Pressable, View } from 'react-native';
import { IconButton } from '@/components/buttons/IconButton';
import { RangeSlider } from '@/components/forms/slider/RangeSlider';
import { QVText } from '@/components/QVText';
import type { DiscoverItem } from '@/lib/discoverItems';
import { convertToTimeString } from '@/lib/texts';
import { Image } from '@/platform/Image';
import { constants } from '@/resources/constants';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { useIsNarrow } from '@/resources/device';
import { images } from '@/resources/images';
import type { Playback } from './usePlayback';

const { icons, playButton, pauseButton, orangeButton } = images.discover;
const { PODCAST_SKIP_DURATION } = constants;

interface SkipProps {
  icon: typeof icons.skipForward;
  label: string;
  onPress: () => void;
}

/**
 * Shows `PODCAST_SKIP_DURATION` on top of the icon and reads it out in the label, but doesn't pass
 * it to `onPress`. The number has to agree with the distance that the player skips.
 */
function SkipButton({ icon, label, onPress }: SkipProps) {
  const styles = useStyles();
  const { $nowPlayingControls } = useStyleVariables();
  return (
    <Pressable
      role="button"
      aria-label={`${label} ${PODCAST_SKIP_DURATION} seconds`}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <Image source={icon} tintColor={$nowPlayingControls} style={styles.skip} />
      <View style={styles.centered}>
        <QVText maxFontSizeMultiplier={1} style={styles.seconds}>
          {PODCAST_SKIP_DURATION}
        </QVText>
      </View>
    </Pressable>
  );
}

/**
 * While the episode buffers, the button is disabled, so a tap can't call `toggle`, and
 * `orangeButton` replaces the play or pause icon below the spinner. The spinner is hidden from
 * screen readers because `aria-busy` already reports this state.
 */
function PlayButton({ playback }: { playback: Playback }) {
  const { isBuffering, isPlaying, toggle } = playback;
  const styles = useStyles();
  const icon = isPlaying ? pauseButton : playButton;
  return (
    <Pressable
      role="button"
      aria-label={isPlaying ? 'Pause' : 'Play'}
      aria-busy={isBuffering}
      disabled={isBuffering}
      onPress={toggle}
      style={({ pressed }) => pressed && styles.pressedPlay}
    >
      <Image source={isBuffering ? orangeButton : icon} style={styles.play} />
      {isBuffering && (
        <View aria-hidden style={styles.centered}>
          <ActivityIndicator size="large" color="#ffffff" />
        </View>
      )}
    </Pressable>
  );
}

interface Props {
  item: DiscoverItem;
  playback: Playback;
  onPressInfo: () => void;
}

export function PlayerControls({ item, playback, onPressInfo }: Props) {
  const styles = useStyles();
  // On wide screens, an empty box as wide as the info button balances it, which keeps the play
  // button in the middle. Narrow screens drop the box, the gaps and the padding: the row then
  // needs 48 + 87 + 48 + 48 = 231 instead of 343, and can wrap.
  const isNarrow = useIsNarrow();
  const { $nowPlayingControls } = useStyleVariables();
  // `drag` stores a temporary position that takes precedence over the player's. `moveTo` seeks and
  // then removes it. `onChange` therefore only calls `drag`: the audio doesn't seek at every step
  // of a drag.
  const { position, duration, drag, moveTo, skip } = playback;
  // Without a time text in the item, the total is made from `duration`. That is 0 until a length
  // is known, and the slider then still gets a range, from 0 to `Math.max(0, 1)` = 1.
  const total = item.time || convertToTimeString(duration);
  return (
    <>
      <View style={styles.row}>
        <QVText style={styles.time}>{convertToTimeString(position)}</QVText>
        <RangeSlider
          isSlim
          labels={['Position']}
          formatValue={(seconds) => `${convertToTimeString(seconds)} of ${total}`}
          min={0}
          max={Math.max(duration, 1)}
          values={[position]}
          onChange={([seconds]) => drag(seconds)}
          onEnd={([seconds = 0]) => moveTo(seconds)}
          style={styles.slider}
        />
        <QVText style={styles.time}>{total}</QVText>
      </View>
      <View style={[styles.row, styles.buttons, isNarrow && styles.wrapped]}>
        {!isNarrow && <View style={styles.button} />}
        <SkipButton icon={icons.skipBackward} label="Back" onPress={() => skip('skipBackward')} />
        <PlayButton playback={playback} />
        <SkipButton icon={icons.skipForward} label="Forward" onPress={() => skip('skipForward')} />
        <IconButton
          label="About this podcast"
          icon={images.icons.help}
          size={28}
          tintColor={$nowPlayingControls}
          onPress={onPressInfo}
          style={styles.button}
        />
      </View>
    </>
  );
}

const useStyles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 16 },
  time: {
    minWidth: 40,
    fontSize: 12,
    lineHeight: 16,
    fontVariant: ['tabular-nums'],
    textAlign: 'center',
    color: '$feedHeaderSecondaryText',
  },
  slider: { flex: 1 },
  buttons: { justifyContent: 'space-between', paddingTop: 4, paddingBottom: 12 },
  wrapped: { flexWrap: 'wrap', justifyContent: 'center', gap: 0, paddingHorizontal: 0 },
  button: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  pressedPlay: { transform: [{ scale: 0.96 }] },
  skip: { width: 40, height: 40 },
  centered: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    left: 0,
    alignItems: 'center',
    justifyContent: 'center',
  },
  seconds: { fontFamily: '$fontPrimaryMedium', fontSize: 11, lineHeight: 14 },
  play: { width: 87, height: 87 },
});

import { useEffect, useRef, useState } from 'react';
import { View, type GestureResponderEvent, type StyleProp, type ViewStyle } from 'react-native';
import { atMostEvery } from '@/lib/atMostEvery';
import { createStyles } from '@/resources/createStyles';
import { moveThumb, thumbAt } from './moveThumb';
import { markerSize, SliderCustomMarker, slimMarkerSize } from './SliderCustomMarker';

type Props = {
  /** One for each thumb, the lower one first. */
  values: readonly number[];
  /** Told now and then while a thumb moves, and at once where it ends. */
  onChange: (values: number[]) => void;
  /** Told once the finger has let go, and after every key. */
  onEnd?: (values: number[]) => void;
  min: number;
  max: number;
  step?: number;
  /** So many points the two thumbs stay apart. Without it they may meet. */
  minDistance?: number;
  /** What each thumb sets, for screen readers. */
  labels: readonly string[];
  /** A value as one would say it. */
  say?: (value: number) => string;
  /** With a small thumb in the app's colour. */
  isSlim?: boolean;
  /** Draws it as not in use. It can still be moved. */
  isMuted?: boolean;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
};

type Hold = {
  /** Where the finger came down, on the screen and on the scale. */
  pageX: number;
  value: number;
  values: readonly number[];
  thumb?: number;
  moved?: number[];
};

const PERIOD = 200;

/** By how many steps a key moves a thumb. */
const keys: Record<string, number> = { ArrowRight: 1, ArrowUp: 1, ArrowLeft: -1, ArrowDown: -1 };

/** What the form hears of a drag: something now and then, and the last of it in any case. */
function createNews() {
  let listener: Props['onChange'] | undefined;
  let untold: number[] | undefined;
  const tellNow = () => {
    const values = untold;
    untold = undefined;
    if (values) listener?.(values);
  };
  const tellInTime = atMostEvery(PERIOD, tellNow);
  return {
    tellNow,
    tellSoon: (values: number[]) => {
      untold = values;
      tellInTime();
    },
    setListener: (next: Props['onChange']) => {
      listener = next;
    },
  };
}

/** A choice on a scale, or a range between two. The scale ends half a thumb before the edges. */
export function RangeSlider({
  values,
  onChange,
  onEnd,
  min,
  max,
  step = 1,
  minDistance = 0,
  labels,
  say,
  isSlim = false,
  isMuted = false,
  disabled = false,
  style,
}: Props) {
  const styles = useStyles();
  const [width, setWidth] = useState(0);
  /** The thumbs under the finger. The form hears of them a little later. */
  const [moving, setMoving] = useState<number[]>();
  const shown = moving ?? values;
  const hold = useRef<Hold>(undefined);

  const size = isSlim ? slimMarkerSize : markerSize;
  const scale = { min, max, step };
  const perPoint = (max - min) / Math.max(1, width - size);
  const gap = minDistance * perPoint;
  const placeOf = (value: number) => (value - min) / perPoint;

  const [news] = useState(createNews);
  useEffect(() => news.setListener(onChange));

  const dragTo = (value: number) => {
    const held = hold.current;
    if (!held) return;
    held.thumb ??= thumbAt(held.values, value, scale);
    if (held.thumb === undefined) return;
    const next = moveThumb(held.values, held.thumb, value, scale, gap);
    held.moved = next;
    setMoving(next);
    news.tellSoon(next);
  };
  const takeHold = ({ nativeEvent: { locationX, pageX } }: GestureResponderEvent) => {
    const touched = min + (locationX - size / 2) * perPoint;
    // Whoever takes a thumb by its side doesn't mean to move it yet.
    const taken = values.find((value) => Math.abs(value - touched) <= markerSize * perPoint);
    hold.current = { pageX, value: taken ?? touched, values };
    dragTo(hold.current.value);
    return true; // no list around it scrolls meanwhile
  };
  const move = ({ nativeEvent: { pageX } }: GestureResponderEvent) => {
    const held = hold.current;
    if (held) dragTo(held.value + (pageX - held.pageX) * perPoint);
  };
  const letGo = () => {
    const moved = hold.current?.moved;
    hold.current = undefined;
    news.tellNow();
    setMoving(undefined);
    if (moved) onEnd?.(moved);
  };

  const stepBy = (thumb: number, steps: number) => {
    const next = moveThumb(values, thumb, (values[thumb] ?? min) + steps * step, scale, gap);
    onChange(next);
    onEnd?.(next);
  };

  const [from, to] = shown.length > 1 ? shown : [min, shown[0]];
  const isGrey = isMuted || disabled;
  const ends = { left: size / 2, right: size / 2 };
  return (
    <View
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      onStartShouldSetResponder={() => !disabled}
      onResponderTerminationRequest={() => false}
      onResponderGrant={takeHold}
      onResponderMove={move}
      onResponderRelease={letGo}
      onResponderTerminate={letGo}
      style={[styles.slider, style]}
    >
      <View pointerEvents="none" style={[styles.track, ends, isGrey && styles.muted]} />
      <View
        pointerEvents="none"
        style={[
          styles.track,
          isGrey ? styles.muted : styles.chosen,
          {
            left: placeOf(from ?? min) + size / 2,
            width: placeOf((to ?? min) - (from ?? min) + min),
            right: undefined,
          },
        ]}
      />
      {shown.map((value, thumb) => (
        <View
          key={labels[thumb] ?? thumb}
          pointerEvents="none"
          role="slider"
          aria-label={labels[thumb]}
          aria-valuemin={min}
          aria-valuemax={max}
          aria-valuenow={value}
          aria-valuetext={say?.(value)}
          aria-disabled={disabled}
          accessible
          focusable={!disabled}
          accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
          onAccessibilityAction={({ nativeEvent: { actionName } }) =>
            disabled || stepBy(thumb, actionName === 'increment' ? 1 : -1)
          }
          {...onKeys((key) => {
            const steps = keys[key];
            if (steps && !disabled) stepBy(thumb, steps);
            return steps !== undefined;
          })}
          style={[styles.thumb, { left: placeOf(value) }]}
        >
          <SliderCustomMarker isSlim={isSlim} />
        </View>
      ))}
    </View>
  );
}

/** Only browsers have them, and only their views know the property. */
const onKeys = (press: (key: string) => boolean): object => ({
  onKeyDown: (event: { key: string; preventDefault: () => void }) => {
    if (press(event.key)) event.preventDefault(); // the page doesn't scroll as well
  },
});

const useStyles = createStyles({
  slider: { height: 44, justifyContent: 'center', userSelect: 'none' },
  track: {
    position: 'absolute',
    height: 4,
    borderRadius: 2,
    backgroundColor: '$borderGray',
  },
  chosen: { backgroundColor: '$primary' },
  muted: { backgroundColor: '$separatorAlt' },
  thumb: { position: 'absolute' },
});

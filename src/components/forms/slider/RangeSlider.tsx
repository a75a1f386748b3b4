import { useEffect, useRef, useState } from 'react';
import {
  Platform,
  View,
  type GestureResponderEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { throttle } from '@/lib/throttle';
import { createStyles } from '@/resources/createStyles';
import { moveThumb, getTouchedThumbIndex } from './moveThumb';
import { markerSize, SliderCustomMarker, slimMarkerSize } from './SliderCustomMarker';

type Props = {
  /** One value for each thumb, the lower one first. */
  values: readonly number[];
  /** Throttled while a thumb is dragged, but always called with the last values. */
  onChange: (values: number[]) => void;
  /** Called when a thumb was released, and after each key press. */
  onEnd?: (values: number[]) => void;
  min: number;
  max: number;
  step?: number;
  /** Minimum distance between the two thumbs, in points. By default, they may meet. */
  minDistance?: number;
  /** Accessible name of each thumb. */
  labels: readonly string[];
  /** Formats a value for screen readers. */
  formatValue?: (value: number) => string;
  /** Uses small thumbs in the app's main colour. */
  isSlim?: boolean;
  /** Greys out the slider, which can still be used. */
  isDimmed?: boolean;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
};

type Drag = {
  /** Horizontal position on the screen where the drag started. */
  startPageX: number;
  /** Value on the scale where the drag started. */
  startValue: number;
  initialValues: readonly number[];
  /** Undefined until it is clear which thumb is being dragged (see `getTouchedThumbIndex`). */
  thumbIndex?: number;
  latestValues?: number[];
};

const THROTTLE_MS = 200;

/** Number of steps by which each key moves a thumb. */
const keySteps: Record<string, number> = {
  ArrowRight: 1,
  ArrowUp: 1,
  ArrowLeft: -1,
  ArrowDown: -1,
};

/** Throttles `onChange` during a drag. `flush` calls it immediately if it hasn't been called with the last values yet. */
function createThrottledOnChange() {
  let listener: Props['onChange'] | undefined;
  let pendingValues: number[] | undefined;
  const flush = () => {
    const values = pendingValues;
    pendingValues = undefined;
    if (values) listener?.(values);
  };
  const flushThrottled = throttle(THROTTLE_MS, flush);
  return {
    flush,
    schedule: (values: number[]) => {
      pendingValues = values;
      flushThrottled();
    },
    setListener: (next: Props['onChange']) => {
      listener = next;
    },
  };
}

/** Slider for one value, or for a range between two. The scale starts and ends half a thumb's width from the edges. */
export function RangeSlider({
  values,
  onChange,
  onEnd,
  min,
  max,
  step = 1,
  minDistance = 0,
  labels,
  formatValue = String,
  isSlim = false,
  isDimmed = false,
  disabled = false,
  style,
}: Props) {
  const styles = useStyles();
  const [width, setWidth] = useState(0);
  /** Values during a drag. They are ahead of `values`, because `onChange` is throttled. */
  const [draggedValues, setDraggedValues] = useState<number[]>();
  const currentValues = draggedValues ?? values;
  const dragRef = useRef<Drag>(undefined);

  const thumbSize = isSlim ? slimMarkerSize : markerSize;
  const scale = { min, max, step };
  const valuePerPoint = (max - min) / Math.max(1, width - thumbSize);
  const minGap = minDistance * valuePerPoint;
  const toPosition = (value: number) => (value - min) / valuePerPoint;

  const [throttledOnChange] = useState(createThrottledOnChange);
  useEffect(() => throttledOnChange.setListener(onChange));

  const dragTo = (value: number) => {
    const drag = dragRef.current;
    if (!drag) return;
    drag.thumbIndex ??= getTouchedThumbIndex(drag.initialValues, value, scale);
    if (drag.thumbIndex === undefined) return;
    const next = moveThumb(drag.initialValues, drag.thumbIndex, value, scale, minGap);
    drag.latestValues = next;
    setDraggedValues(next);
    throttledOnChange.schedule(next);
  };
  const handleDragStart = ({ nativeEvent: { locationX, pageX } }: GestureResponderEvent) => {
    const touchedValue = min + (locationX - thumbSize / 2) * valuePerPoint;
    // A thumb that is touched off-centre must not jump to the finger.
    const touchedThumbValue = values.find(
      (value) => Math.abs(value - touchedValue) <= markerSize * valuePerPoint,
    );
    dragRef.current = {
      startPageX: pageX,
      startValue: touchedThumbValue ?? touchedValue,
      initialValues: values,
    };
    dragTo(dragRef.current.startValue);
    return true; // keeps surrounding lists from scrolling
  };
  const handleDragMove = ({ nativeEvent: { pageX } }: GestureResponderEvent) => {
    const drag = dragRef.current;
    if (drag) dragTo(drag.startValue + (pageX - drag.startPageX) * valuePerPoint);
  };
  const handleDragEnd = () => {
    const latestValues = dragRef.current?.latestValues;
    dragRef.current = undefined;
    throttledOnChange.flush();
    setDraggedValues(undefined);
    if (latestValues) onEnd?.(latestValues);
  };

  const stepBy = (thumbIndex: number, steps: number) => {
    const next = moveThumb(
      values,
      thumbIndex,
      (values[thumbIndex] ?? min) + steps * step,
      scale,
      minGap,
    );
    onChange(next);
    onEnd?.(next);
  };

  const [from, to] = currentValues.length > 1 ? currentValues : [min, currentValues[0]];
  const isGreyedOut = isDimmed || disabled;
  const trackInsets = { left: thumbSize / 2, right: thumbSize / 2 };
  return (
    <View
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      onStartShouldSetResponder={() => !disabled}
      onResponderTerminationRequest={() => false}
      onResponderGrant={handleDragStart}
      onResponderMove={handleDragMove}
      onResponderRelease={handleDragEnd}
      onResponderTerminate={handleDragEnd}
      style={[styles.slider, style]}
    >
      <View
        pointerEvents="none"
        style={[styles.track, trackInsets, isGreyedOut && styles.greyedOut]}
      />
      <View
        pointerEvents="none"
        style={[
          styles.track,
          isGreyedOut ? styles.greyedOut : styles.selected,
          {
            left: toPosition(from ?? min) + thumbSize / 2,
            // `toPosition` subtracts `min`, so it is added to the difference of the two values first.
            width: toPosition((to ?? min) - (from ?? min) + min),
            right: undefined,
          },
        ]}
      />
      {currentValues.map((value, thumbIndex) => (
        <View
          key={labels[thumbIndex] ?? thumbIndex}
          pointerEvents="none"
          // iPhones don't know the role "slider", and ignore `accessibilityRole` if there is a `role`.
          {...(Platform.OS === 'ios' ? { accessibilityRole: 'adjustable' } : { role: 'slider' })}
          aria-label={labels[thumbIndex]}
          aria-valuemin={min}
          aria-valuemax={max}
          aria-valuenow={value}
          aria-valuetext={formatValue(value)} // without it, VoiceOver reads a percentage
          aria-disabled={disabled}
          accessible
          focusable={!disabled}
          accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
          onAccessibilityAction={({ nativeEvent: { actionName } }) =>
            disabled || stepBy(thumbIndex, actionName === 'increment' ? 1 : -1)
          }
          {...keyDownProps((key) => {
            const steps = keySteps[key];
            if (steps && !disabled) stepBy(thumbIndex, steps);
            return steps !== undefined;
          })}
          style={[styles.thumb, { left: toPosition(value) }]}
        >
          <SliderCustomMarker isSlim={isSlim} />
        </View>
      ))}
    </View>
  );
}

/** Only browsers have key events. React Native's types don't include them. */
const keyDownProps = (handleKey: (key: string) => boolean): object => ({
  onKeyDown: (event: { key: string; preventDefault: () => void }) => {
    if (handleKey(event.key)) event.preventDefault(); // the page must not scroll as well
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
  selected: { backgroundColor: '$primary' },
  greyedOut: { backgroundColor: '$separatorAlt' },
  thumb: { position: 'absolute' },
});

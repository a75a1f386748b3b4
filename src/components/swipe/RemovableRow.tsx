/*
 * Wraps `SwipeRow` and plays the closing animation once a deletion goes ahead. `onPressDelete`
 * runs at once, while `onRemoved` waits for the end, so the row must stay mounted until then for
 * the animation to be seen. The row's height is measured beforehand and then scaled down to 0.
 */
import { useState, type ComponentProps, type PropsWithChildren } from 'react';
import { Animated } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { SwipeRow } from './SwipeRow';

type Props = PropsWithChildren<{
  onPressDelete?: () => void;
  confirmDelete?: ComponentProps<typeof SwipeRow>['confirmDelete'];
  /** Called after the closing animation. */
  onRemoved?: () => void;
}>;

/**
 * Fade, pause and collapse take 250 + 125 + 250 = 625 ms in all.
 */
const STEP_DURATION_MS = 250;
const PAUSE_MS = 125;

/** A row with a Delete button, which appears when the row is swiped to the left. A deleted row fades out, then collapses. */
export function RemovableRow({ onPressDelete, confirmDelete, onRemoved, children }: Props) {
  const styles = useStyles();
  const [isClosing, setIsClosing] = useState(false);
  const [height, setHeight] = useState(0);
  const [opacity] = useState(() => new Animated.Value(1));
  const [heightFactor] = useState(() => new Animated.Value(1));

  function handleDelete() {
    onPressDelete?.();
    setIsClosing(true);
    // The native driver can't animate height, and opacity belongs to the same view, so both run in
    // JavaScript.
    const animateToZero = (value: Animated.Value) =>
      Animated.timing(value, { toValue: 0, duration: STEP_DURATION_MS, useNativeDriver: false });
    Animated.sequence([
      animateToZero(opacity),
      Animated.delay(PAUSE_MS),
      animateToZero(heightFactor),
    ]).start(() => onRemoved?.());
  }

  return (
    <Animated.View
      aria-busy={isClosing}
      onLayout={({ nativeEvent }) => {
        // Ignores the shrinking heights of the collapse, which would otherwise be scaled again: 80
        // at a factor of 0.5 must give 40, not 20.
        if (!isClosing) setHeight(nativeEvent.layout.height);
      }}
      style={[
        styles.row,
        isClosing && { opacity, height: Animated.multiply(heightFactor, height) },
      ]}
    >
      <SwipeRow
        width={130}
        disabled={isClosing}
        confirmDelete={confirmDelete}
        onPressDelete={handleDelete}
      >
        {children}
      </SwipeRow>
    </Animated.View>
  );
}

const useStyles = createStyles({ row: { overflow: 'hidden', backgroundColor: '$white' } });

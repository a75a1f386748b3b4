import { useState, type ComponentProps, type PropsWithChildren } from 'react';
import { Animated } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { SwipeRow } from './SwipeRow';

type Props = PropsWithChildren<{
  onPressDelete?: () => void;
  confirmDelete?: ComponentProps<typeof SwipeRow>['confirmDelete'];
  /** The row has closed. */
  onGone?: () => void;
}>;

const STEP = 250;
const PAUSE = 125;

/** A row that slides to the left for its Delete button. Once that is pressed it fades and lets the next one move up. */
export function RemovableRow({ onPressDelete, confirmDelete, onGone, children }: Props) {
  const styles = useStyles();
  const [isLeaving, setIsLeaving] = useState(false);
  const [height, setHeight] = useState(0);
  const [opacity] = useState(() => new Animated.Value(1));
  const [part] = useState(() => new Animated.Value(1));

  function leave() {
    onPressDelete?.();
    setIsLeaving(true);
    const close = (value: Animated.Value) =>
      Animated.timing(value, { toValue: 0, duration: STEP, useNativeDriver: false });
    Animated.sequence([close(opacity), Animated.delay(PAUSE), close(part)]).start(() => onGone?.());
  }

  return (
    <Animated.View
      aria-busy={isLeaving}
      onLayout={({ nativeEvent }) => {
        if (!isLeaving) setHeight(nativeEvent.layout.height);
      }}
      style={[styles.row, isLeaving && { opacity, height: Animated.multiply(part, height) }]}
    >
      <SwipeRow
        width={130}
        disabled={isLeaving}
        confirmDelete={confirmDelete}
        onPressDelete={leave}
      >
        {children}
      </SwipeRow>
    </Animated.View>
  );
}

const useStyles = createStyles({ row: { overflow: 'hidden', backgroundColor: '$white' } });

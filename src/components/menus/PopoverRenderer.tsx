/*
 * Places a card next to its button and animates it in and out. The position depends on the card's
 * size, so the card is first laid out invisibly, and its `onLayout` stores the size. That render
 * computes the position and starts the opening animation. The owner calls `close` through the ref
 * and removes the component once the promise resolves.
 */
import { useEffect, useImperativeHandle, useState, type PropsWithChildren, type Ref } from 'react';
import { Animated, Easing, I18nManager, Platform, View } from 'react-native';
import { useReducedMotion } from '@/platform/reducedMotion';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { testIds } from '@/resources/testIds';
import {
  computeProperties,
  POPOVER_PADDING,
  type Layouts,
  type Placement,
} from './computeProperties';

const OPEN_ANIM_DURATION = 225;
const CLOSE_ANIM_DURATION = 195;

export interface PopoverHandle {
  /** Resolves after the closing animation. */
  close: () => Promise<void>;
}

/**
 * The owner supplies the window and the button. The size of the options is left out because it is
 * measured here.
 */
type Props = PropsWithChildren<{
  ref?: Ref<PopoverHandle>;
  layouts: Omit<Layouts, 'optionsLayout'>;
  placement?: Placement | 'auto';
  preferredPlacement?: Placement;
}>;

/** Small card that grows out of the button that opens it. */
export function PopoverRenderer({ ref, layouts, placement, preferredPlacement, children }: Props) {
  const styles = useStyles();
  const isMotionReduced = useReducedMotion();
  const [optionsLayout, setOptionsLayout] = useState<Layouts['optionsLayout']>();
  // One value drives both opacity and scale. It starts at 0, which hides the card until it has a
  // position.
  const [progress] = useState(() => new Animated.Value(0));

  const animate = (toValue: number, duration: number, curve: (value: number) => number) =>
    new Promise<void>((resolve) => {
      // The callback also runs if another animation interrupts this one, so closing during the
      // opening leaves no promise pending. With reduced motion the duration is 0, but the promise
      // still resolves.
      Animated.timing(progress, {
        toValue,
        duration: isMotionReduced ? 0 : duration,
        easing: curve,
        useNativeDriver: Platform.OS !== 'web',
      }).start(() => resolve());
    });
  useImperativeHandle(ref, () => ({
    close: () => animate(0, CLOSE_ANIM_DURATION, Easing.in(Easing.poly(3))),
  }));
  const isMeasured = optionsLayout !== undefined;
  useEffect(() => {
    // Depends on whether there is a size, not on the size itself: a later layout moves the card
    // without replaying the animation.
    if (!isMeasured) return;
    progress.setValue(0.1);
    void animate(1, OPEN_ANIM_DURATION, Easing.out(Easing.poly(3)));
    // oxlint-disable-next-line react/exhaustive-deps -- it only opens once
  }, [isMeasured]);

  const { position, offset } = optionsLayout
    ? computeProperties(
        { ...layouts, optionsLayout },
        placement,
        preferredPlacement,
        I18nManager.isRTL,
      )
    : { position: null, offset: 0 };
  // For a card 390 high in a window of 844, the limit below is 844 - 390 - 14 = 440. A button at
  // 440 with a height of 44 would otherwise put the card at 469. A card taller than the window
  // starts at 0.
  const { width, height } = optionsLayout ?? { width: 0, height: 0 };
  // Keeps a long menu inside the window if its button is halfway down.
  const maxTop = Math.max(0, layouts.windowLayout.height - height - 2 * POPOVER_PADDING);
  return (
    <Animated.View
      {...qvTestID(testIds.POPOVER_RENDERER)}
      accessible={false}
      style={[
        styles.popover,
        position && { ...position, top: Math.min(position.top, maxTop) },
        {
          opacity: progress,
          transform: [{ scale: progress }],
          transformOrigin: [width / 2 + offset, 0, 0],
        },
      ]}
    >
      <View
        {...qvTestID(testIds.POPOVER_RENDERER_CONTAINER)}
        accessible={false}
        onLayout={({ nativeEvent: { layout } }) => {
          // The reported width may be rounded down. The longest item wouldn't fit then.
          const width = Math.ceil(layout.width) + 1;
          // The card gets no fixed width. The larger number only makes `computeProperties` leave
          // more room: 186.4 is stored as 188.
          setOptionsLayout({ width, height: layout.height });
        }}
        style={styles.card}
      >
        {children}
      </View>
    </Animated.View>
  );
}

const useStyles = createStyles({
  // A tap beside the card reaches the backdrop.
  popover: { position: 'absolute', padding: POPOVER_PADDING, pointerEvents: 'box-none' },
  card: {
    right: 20, // keeps the card away from the edge of the window
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: '$lighterGray',
    borderRadius: 8,
    backgroundColor: '$modalContent',
    boxShadow: '0 4px 16px rgba(35, 31, 32, 0.16)',
  },
});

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
  /** Ends when the popover has left. */
  close: () => Promise<void>;
}

type Props = PropsWithChildren<{
  ref?: Ref<PopoverHandle>;
  layouts: Omit<Layouts, 'optionsLayout'>;
  placement?: Placement | 'auto';
  preferredPlacement?: Placement;
}>;

/** A small card that grows out of a button. */
export function PopoverRenderer({ ref, layouts, placement, preferredPlacement, children }: Props) {
  const styles = useStyles();
  const isCalm = useReducedMotion();
  const [shown, setShown] = useState<Layouts>();
  const [growth] = useState(() => new Animated.Value(0));

  const animate = (toValue: number, duration: number, curve: (value: number) => number) =>
    new Promise<void>((resolve) => {
      Animated.timing(growth, {
        toValue,
        duration: isCalm ? 0 : duration,
        easing: curve,
        useNativeDriver: Platform.OS !== 'web',
      }).start(() => resolve());
    });
  useImperativeHandle(ref, () => ({
    close: () => animate(0, CLOSE_ANIM_DURATION, Easing.in(Easing.cubic)),
  }));
  const isMeasured = shown !== undefined;
  useEffect(() => {
    if (!isMeasured) return;
    growth.setValue(0.1);
    void animate(1, OPEN_ANIM_DURATION, Easing.out(Easing.cubic));
    // oxlint-disable-next-line react/exhaustive-deps -- it opens once
  }, [isMeasured]);

  const { position, offset } = shown
    ? computeProperties(shown, placement, preferredPlacement, I18nManager.isRTL)
    : { position: null, offset: 0 };
  const { width, height } = shown?.optionsLayout ?? { width: 0, height: 0 };
  // A long list under a button in the middle would end below the window.
  const lowest = Math.max(0, layouts.windowLayout.height - height - 2 * POPOVER_PADDING);
  return (
    <Animated.View
      {...qvTestID(testIds.POPOVER_RENDERER)}
      accessible={false}
      style={[
        styles.popover,
        position && { ...position, top: Math.min(position.top, lowest) },
        {
          opacity: growth,
          transform: [{ scale: growth }],
          transformOrigin: [width / 2 + offset, 0, 0],
        },
      ]}
    >
      <View
        {...qvTestID(testIds.POPOVER_RENDERER_CONTAINER)}
        accessible={false}
        onLayout={({ nativeEvent: { layout } }) => {
          // Told without its fraction, the width would be too small for the longest entry.
          const width = Math.ceil(layout.width) + 1;
          setShown({ ...layouts, optionsLayout: { width, height: layout.height } });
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
    right: 20,
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: '$lighterGray',
    borderRadius: 8,
    backgroundColor: '$modalContent',
    boxShadow: '0 4px 16px rgba(35, 31, 32, 0.16)',
  },
});

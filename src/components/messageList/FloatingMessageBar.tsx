/*
 * Shows a pill with a text button and a close button, which a parent controls through the `show`
 * and `dismiss` methods of its ref. `isVisible` decides at once whether the pill takes touches and
 * is exposed to assistive technology, while `opacity` follows with a fade. The pill stays mounted
 * while hidden, and pressing either button ends in `dismiss`.
 */
import { useImperativeHandle, useState, type Ref } from 'react';
import { Animated, Pressable, type StyleProp, type ViewStyle } from 'react-native';
import { Reachable } from '@/platform/browser/Reachable';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { QVText } from '../QVText';
import { BarCloseButton } from './BarCloseButton';
import { useFade } from './useFade';

export type FloatingMessageBarHandle = { show: () => void; dismiss: () => void };

type Props = {
  ref?: Ref<FloatingMessageBarHandle>;
  label?: string;
  onPressed?: () => void;
  /** Called when the bar has faded out. */
  onDismissed?: () => void;
  /** Overrides the position. */
  style?: StyleProp<ViewStyle>;
};

const FADE_DURATION_MS = 200;

/** Floating bar that leads to something outside of the visible area, such as new replies. */
export function FloatingMessageBar({ ref, label, onPressed, onDismissed, style }: Props) {
  const styles = useStyles();
  // Starts at 0 to match `isVisible`, so the bar is hidden until `show` is called.
  const { opacity, fade } = useFade(0);
  const [isVisible, setIsVisible] = useState(false);

  const show = () => {
    setIsVisible(true);
    void fade(1, FADE_DURATION_MS);
  };
  // The state changes before the fade, so a second tap during those 200 ms doesn't hit the bar.
  // `onDismissed` runs only if the fade resolves to a truthy value, and it is the callback from
  // the render in which `dismiss` was created.
  const dismiss = () => {
    setIsVisible(false);
    void fade(0, FADE_DURATION_MS).then((isFinished) => isFinished && onDismissed?.());
  };
  useImperativeHandle(ref, () => ({ show, dismiss }));

  return (
    <Reachable when={isVisible}>
      <Animated.View
        aria-hidden={!isVisible}
        style={[styles.pill, style, { opacity }, !isVisible && styles.untouchable]}
      >
        <Pressable
          role="button"
          onPress={() => {
            // The action comes first, so `onDismissed` follows it once the fade has finished.
            onPressed?.();
            dismiss();
          }}
          style={styles.main}
        >
          <QVText numberOfLines={1} style={styles.text}>
            {label || strings.groups.goToYourReply}
          </QVText>
        </Pressable>
        <BarCloseButton onPress={dismiss} />
      </Animated.View>
    </Reachable>
  );
}

/**
 * The radius is half of the minimum height of 44, which makes the ends fully round at that height.
 */
const useStyles = createStyles({
  pill: {
    position: 'absolute',
    left: 16,
    right: 16,
    bottom: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 22,
    backgroundColor: '$primary',
    boxShadow: '0 4px 16px rgba(35, 31, 32, 0.16)',
  },
  untouchable: { pointerEvents: 'none' },
  main: { flex: 1, minHeight: 44, justifyContent: 'center', paddingLeft: 44 },
  text: {
    fontFamily: '$fontPrimaryMedium',
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
    color: '$lightText',
  },
});

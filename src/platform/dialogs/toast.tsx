/*
 * Shows one short message at a time above the page. `showToast` keeps it in a module-level
 * observable, and `ToastHost`, which has to be mounted, fades it in and draws it. A new message
 * replaces the current one and restarts the timer that removes it.
 */
import { useEffect, useState } from 'react';
import { AccessibilityInfo, Animated } from 'react-native';
import { observable, useObservable } from '@/platform/observable';
import { isIOS } from '@/resources/device';
import { defaultToastStyle } from '@/resources/sharedStyles';
import { createStyles } from '@/resources/createStyles';

type Toast = { message: string; position: number };

const VISIBLE_MS = 3500;
const currentToast = observable<Toast | null>(null);
let timer: ReturnType<typeof setTimeout> | undefined;

/** Shows a short message over the page. A negative `position` is the distance from the bottom, others from the top. */
export function showToast(message: string, position: number): void {
  // Otherwise the timer of an earlier toast would remove this one too soon: after 1500 ms if it
  // came 2000 ms later.
  clearTimeout(timer);
  timer = setTimeout(() => currentToast.set(null), VISIBLE_MS);
  // A new object each time, so that even a repeated message fades in again.
  currentToast.set({ message, position });
  if (isIOS) AccessibilityInfo.announceForAccessibility(message); // Android announces the live region itself
}

export function ToastHost() {
  const styles = useStyles();
  const toast = useObservable(currentToast);
  const [opacity] = useState(() => new Animated.Value(0)); // React Native for the web has no `useAnimatedValue`
  useEffect(() => {
    opacity.setValue(0);
    Animated.timing(opacity, { toValue: 1, duration: 200, useNativeDriver: false }).start();
  }, [toast, opacity]);
  if (!toast) return null;

  // -100 becomes `bottom: 100`, while 0 means the top edge.
  const offset = toast.position < 0 ? { bottom: -toast.position } : { top: toast.position };
  return (
    <Animated.View
      role="status"
      aria-live="polite"
      pointerEvents="none"
      style={[styles.toast, defaultToastStyle, offset, { opacity }]}
    >
      <Animated.Text style={styles.text}>{toast.message}</Animated.Text>
    </Animated.View>
  );
}

const useStyles = createStyles({
  toast: { position: 'absolute', alignSelf: 'center', backgroundColor: '$lighterDarkGray' },
  text: {
    color: '$white',
    fontFamily: '$fontPrimary',
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
  },
});

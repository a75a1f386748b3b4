import { useEffect, useState } from 'react';
import { AccessibilityInfo, Animated } from 'react-native';
import { observable, useObservable } from '@/platform/observable';
import { isIOS } from '@/resources/device';
import { defaultToastStyle } from '@/resources/sharedStyles';
import { createStyles } from '@/resources/createStyles';

type Toast = { message: string; position: number };

const shownFor = 3500;
const current = observable<Toast | null>(null);
let timer: ReturnType<typeof setTimeout> | undefined;

/** A short message over the page. `position` counts from its bottom when below zero, else from its top. */
export function showToast(message: string, position: number): void {
  clearTimeout(timer);
  timer = setTimeout(() => current.set(null), shownFor);
  current.set({ message, position });
  if (isIOS) AccessibilityInfo.announceForAccessibility(message); // others read a live region by themselves
}

export function ToastHost() {
  const styles = useStyles();
  const toast = useObservable(current);
  const [opacity] = useState(() => new Animated.Value(0)); // a browser has no `useAnimatedValue`
  useEffect(() => {
    opacity.setValue(0);
    Animated.timing(opacity, { toValue: 1, duration: 200, useNativeDriver: false }).start();
  }, [toast, opacity]);
  if (!toast) return null;

  const place = toast.position < 0 ? { bottom: -toast.position } : { top: toast.position };
  return (
    <Animated.View
      role="status"
      aria-live="polite"
      pointerEvents="none"
      style={[styles.toast, defaultToastStyle, place, { opacity }]}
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

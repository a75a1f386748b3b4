import { useEffect, useEffectEvent, useRef } from 'react';
import { AppState } from 'react-native';
import { isAndroid } from '@/resources/device';
import { readClipboard } from './readClipboard';
import { findCode } from './textedCode';

/**
 * Reads a code from the clipboard when the user returns to the app, most likely from their messages. Uses each code only once:
 * checking an old one again would use up the allowed attempts.
 */
export function useCopiedCode(onFound: (code: string) => void): void {
  const lastCode = useRef<string>(undefined);
  const checkClipboard = useEffectEvent(async (signal: AbortSignal) => {
    const code = findCode(await readClipboard(signal));
    if (code && code !== lastCode.current) onFound(code);
    lastCode.current = code;
  });
  useEffect(() => {
    let wasAway = false;
    let abortController = new AbortController();
    const handleReturn = () => {
      if (!wasAway) return;
      wasAway = false;
      abortController.abort();
      abortController = new AbortController();
      checkClipboard(abortController.signal).catch((failure: unknown) =>
        console.warn('The clipboard can’t be read', failure),
      );
    };
    const subscription = AppState.addEventListener('change', (state) => {
      // The paste dialog of iOS makes the app inactive, but doesn't put it in the background.
      if (state === 'background') wasAway = true;
      if (state === 'active' && !isAndroid) handleReturn();
    });
    // Android only lets the focused app read the clipboard. An app gets the focus shortly after it has become active.
    const focusSubscription = isAndroid
      ? AppState.addEventListener('focus', handleReturn)
      : undefined;
    return () => {
      abortController.abort();
      subscription.remove();
      focusSubscription?.remove();
    };
  }, []);
}

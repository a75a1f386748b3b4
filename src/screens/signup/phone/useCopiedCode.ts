import { useEffect, useEffectEvent, useRef } from 'react';
import { AppState } from 'react-native';
import { readClipboard } from './readClipboard';
import { findCode } from './textedCode';

/**
 * Looks for a code on the clipboard whenever the person comes back, most likely from their messages. Each is taken once:
 * an old one that still lies there would use up the tries.
 */
export function useCopiedCode(onFound: (code: string) => void): void {
  const last = useRef<string>(undefined);
  const look = useEffectEvent(async () => {
    const code = findCode(await readClipboard());
    if (code && code !== last.current) onFound(code);
    last.current = code;
  });
  useEffect(() => {
    let wasAway = false;
    const watch = AppState.addEventListener('change', (state) => {
      if (state === 'active' && wasAway) {
        look().catch((failure: unknown) => console.warn('The clipboard can’t be read', failure));
      }
      wasAway = state !== 'active';
    });
    return () => watch.remove();
  }, []);
}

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
  const look = useEffectEvent(async (until: AbortSignal) => {
    const code = findCode(await readClipboard(until));
    if (code && code !== last.current) onFound(code);
    last.current = code;
  });
  useEffect(() => {
    let wasAway = false;
    let looking = new AbortController();
    const watch = AppState.addEventListener('change', (state) => {
      // iOS asks before it lets the app read. That makes the app inactive, which is no absence.
      if (state === 'background') wasAway = true;
      if (state !== 'active' || !wasAway) return;
      wasAway = false;
      looking.abort();
      looking = new AbortController();
      look(looking.signal).catch((failure: unknown) =>
        console.warn('The clipboard can’t be read', failure),
      );
    });
    return () => {
      looking.abort();
      watch.remove();
    };
  }, []);
}

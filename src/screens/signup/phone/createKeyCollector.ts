import { CODE_LENGTH } from './textedCode';

/** Keys that arrive faster in the same box come from autofill. */
const MAX_KEY_INTERVAL_MS = 250;

/**
 * Detects autofill on iOS: one box gets a blank key, then the code as one key or several. The returned function takes every key,
 * and returns the code when it is complete.
 */
export function createKeyCollector(): (index: number, key: string) => string | undefined {
  let collected = '';
  let lastKey = { index: 0, time: Date.now() };
  return (index, key) => {
    const time = Date.now();
    const isAutofill =
      index === lastKey.index && time - lastKey.time <= MAX_KEY_INTERVAL_MS && key !== 'Backspace';
    collected = isAutofill ? collected + key.trim() : '';
    lastKey = { index, time };
    return collected.length === CODE_LENGTH && /^\d+$/.test(collected) ? collected : undefined;
  };
}

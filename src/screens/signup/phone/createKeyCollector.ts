import { CODE_LENGTH } from './textedCode';

/** Nobody types this fast into one box. */
const PAUSE = 250;

/**
 * When iOS types a texted code in by itself, one box gets a blank key and then the code, in one key or in several.
 * The function takes every key and gives the code once it is whole.
 */
export function createKeyCollector(): (position: number, key: string) => string | undefined {
  let collected = '';
  let last = { position: 0, time: Date.now() };
  return (position, key) => {
    const time = Date.now();
    const goesOn = position === last.position && time - last.time <= PAUSE && key !== 'Backspace';
    collected = goesOn ? collected + key.trim() : '';
    last = { position, time };
    return collected.length === CODE_LENGTH && /^\d+$/.test(collected) ? collected : undefined;
  };
}

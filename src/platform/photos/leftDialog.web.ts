import type { ImagePickerResult } from 'expo-image-picker';

/** A picture that was chosen may still have to be fetched or converted. */
const PATIENCE = 60_000;

/**
 * Safari doesn't say that it refused to open its file dialog, and older ones not even that somebody left it. But whoever
 * presses something in the page has it behind them.
 */
export function orLeft(result: Promise<ImagePickerResult>): Promise<ImagePickerResult> {
  const isOver = new AbortController();
  const left = new Promise<ImagePickerResult>((resolve) => {
    const onUse = () => setTimeout(resolve, PATIENCE, { canceled: true, assets: null });
    for (const press of ['pointerdown', 'keydown'])
      window.addEventListener(press, onUse, { once: true, capture: true, signal: isOver.signal });
  });
  return Promise.race([result, left]).finally(() => isOver.abort());
}

import type { ImagePickerResult } from 'expo-image-picker';

/** Starts when the member uses the page again. Long, because a chosen photo may still have to be downloaded or converted. */
const TIMEOUT_MS = 60_000;

/**
 * Resolves as cancelled if the browser's file dialog never responds. Safari doesn't report that it refused to open the dialog,
 * and older versions not even that it was cancelled. But when the member uses the page again, the dialog must be closed.
 */
export function detectCancel(result: Promise<ImagePickerResult>): Promise<ImagePickerResult> {
  const controller = new AbortController();
  const cancelled = new Promise<ImagePickerResult>((resolve) => {
    const startTimeout = () => setTimeout(resolve, TIMEOUT_MS, { canceled: true, assets: null });
    for (const type of ['pointerdown', 'keydown'])
      window.addEventListener(type, startTimeout, {
        once: true,
        capture: true,
        signal: controller.signal,
      });
  });
  return Promise.race([result, cancelled]).finally(() => controller.abort());
}

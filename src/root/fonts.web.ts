import { useEffect, useState } from 'react';
import { pause } from '@/platform/pause';

/** The HTML page already preloads these: see `public/fonts`. */
const fontFamilies = ['Roboto-Regular', 'Roboto-Medium', 'Roboto-Bold'];

/** After this time, text is shown in a fallback font until the fonts have loaded. */
const TIMEOUT_MS = 3000;

const fontsReady = Promise.race([
  Promise.all(fontFamilies.map((family) => document.fonts.load(`16px ${family}`))),
  pause(TIMEOUT_MS),
]).catch(() => {});

/** Whether text can be rendered: the fonts have loaded, failed to load or timed out. */
export function useAppFonts(): boolean {
  const [isReady, setIsReady] = useState(false);
  useEffect(() => {
    void fontsReady.then(() => setIsReady(true));
  }, []);
  return isReady;
}

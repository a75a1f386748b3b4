import { Platform } from 'react-native';

type Key = { key: string; preventDefault: () => void };

/** In browsers the space bar presses buttons only. This lets it choose as well. */
export const pressBySpaceBar = (press: () => void) =>
  Platform.OS === 'web' && {
    onKeyDown: (event: Key) => {
      if (event.key !== ' ') return;
      event.preventDefault(); // or the page scrolls
      press();
    },
  };

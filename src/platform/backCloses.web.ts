import { useEffectEvent, useLayoutEffect } from 'react';
import { addOverlay, overlays } from './browser/tabHistory.web';

window.addEventListener(
  'keyup',
  (event) => {
    const close = overlays.at(-1);
    if (event.key !== 'Escape' || !close) return;
    event.stopPropagation(); // what lies on top would hear of it once it stands still
    close();
  },
  true,
);

/** Back and Escape close what lies on top, from the moment on when it is to be seen. */
export function useBackCloses(isOpen: boolean, onClose?: () => void): void {
  const close = useEffectEvent(() => onClose?.());
  useLayoutEffect(() => (isOpen ? addOverlay(() => close()) : undefined), [isOpen]);
}

import { useEffectEvent, useLayoutEffect } from 'react';
import { addOverlay, overlays } from './browser/tabHistory.web';

window.addEventListener(
  'keyup',
  (event) => {
    const close = overlays.at(-1);
    if (event.key !== 'Escape' || !close) return;
    event.stopPropagation(); // React Native's own Escape listener would close the modal a second time
    close();
  },
  true,
);

/** Closes an overlay on Back and Escape, also during its opening animation. */
export function useCloseOnBack(isOpen: boolean, onClose?: () => void): void {
  const close = useEffectEvent(() => onClose?.());
  useLayoutEffect(() => (isOpen ? addOverlay(() => close()) : undefined), [isOpen]);
}

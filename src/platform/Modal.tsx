import { createContext, useContext, useLayoutEffect, useState } from 'react';
import { Modal as SystemModal, type ModalProps } from 'react-native';
import { useCloseOnBack } from './useCloseOnBack';
import { ignoreDoublePress } from './browser/doublePress';
import { createModalQueue, ModalQueueContext, useModalTurn } from './modalQueue';

/** Whether the surrounding page is focused. True for components outside of any page. */
export const PageFocusContext = createContext(true);

let shownModalCount = 0;
export const isModalShown = (): boolean => shownModalCount > 0;

/** In browsers, a click would bubble to the component that opened the modal, such as a post that opens when tapped. */
const stopClicks = { onClick: (event: { stopPropagation: () => void }) => event.stopPropagation() };

interface Props extends Omit<ModalProps, 'aria-label' | 'onRequestClose'> {
  /** Accessible name. */
  label: string;
  onRequestClose?: () => void;
}

/** Modal that hides while its page isn't focused. Escape and Back call `onRequestClose`. */
export function Modal({
  label,
  visible = true,
  animationType = 'none',
  onRequestClose,
  children,
  ...props
}: Props) {
  const shouldShow = useContext(PageFocusContext) && visible;
  const isShown = useModalTurn(shouldShow, animationType !== 'none');
  useCloseOnBack(isShown, onRequestClose);
  // The second tap of a double tap must not reach the modal that the first one opened, or the page below a modal that it closed.
  useLayoutEffect(() => {
    if (!isShown) return undefined;
    ignoreDoublePress();
    shownModalCount += 1;
    return () => {
      ignoreDoublePress();
      shownModalCount -= 1;
    };
  }, [isShown]);
  const [nestedQueue] = useState(createModalQueue);
  return (
    <SystemModal
      aria-label={label}
      visible={isShown}
      animationType={animationType}
      onRequestClose={onRequestClose}
      {...props}
      {...stopClicks}
    >
      <ModalQueueContext value={nestedQueue}>{children}</ModalQueueContext>
    </SystemModal>
  );
}

import { createContext, useContext, useLayoutEffect, useState } from 'react';
import { Modal as SystemModal, type ModalProps } from 'react-native';
import { useBackCloses } from './backCloses';
import { noteChange } from './browser/secondPress';
import { createLine, Line, useTurn } from './modalLine';

/** Whether the page that something belongs to is in front. What stands beside the pages is always in sight. */
export const PageInFront = createContext(true);

/** In browsers, a click would bubble to the component that opened the modal, such as a post that opens when tapped. */
const stopClicks = { onClick: (event: { stopPropagation: () => void }) => event.stopPropagation() };

interface Props extends Omit<ModalProps, 'aria-label' | 'onRequestClose'> {
  /** What a screen reader calls it. */
  label: string;
  onRequestClose?: () => void;
}

/** Lies over its page, and leaves with it while another one is in front. Escape and Back ask it to close. */
export function Modal({
  label,
  visible = true,
  animationType = 'none',
  onRequestClose,
  children,
  ...props
}: Props) {
  const isInSight = useContext(PageInFront) && visible;
  const isTurn = useTurn(isInSight, animationType !== 'none');
  useBackCloses(isTurn, onRequestClose);
  // The second tap of a double tap is ignored both after opening and after closing.
  useLayoutEffect(() => {
    if (!isTurn) return undefined;
    noteChange();
    return noteChange;
  }, [isTurn]);
  const [line] = useState(createLine);
  return (
    <SystemModal
      aria-label={label}
      visible={isTurn}
      animationType={animationType}
      onRequestClose={onRequestClose}
      {...props}
      {...stopClicks}
    >
      <Line value={line}>{children}</Line>
    </SystemModal>
  );
}

import { useState } from 'react';
import { Modal as SystemModal, type ModalProps } from 'react-native';
import { useBackCloses } from './backCloses';
import { createLine, Line, useTurn } from './modalLine';

interface Props extends Omit<ModalProps, 'aria-label' | 'onRequestClose'> {
  /** What a screen reader calls it. */
  label: string;
  onRequestClose?: () => void;
}

/** Lies over everything else. Escape and Back ask it to close. */
export function Modal({
  label,
  visible = true,
  animationType = 'none',
  onRequestClose,
  children,
  ...props
}: Props) {
  const isTurn = useTurn(visible, animationType !== 'none');
  useBackCloses(isTurn, onRequestClose);
  const [line] = useState(createLine);
  return (
    <SystemModal
      aria-label={label}
      visible={isTurn}
      animationType={animationType}
      onRequestClose={onRequestClose}
      {...props}
    >
      <Line value={line}>{children}</Line>
    </SystemModal>
  );
}

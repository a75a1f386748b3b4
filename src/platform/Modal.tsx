import { useState } from 'react';
import { Modal as SystemModal, type ModalProps } from 'react-native';
import { createLine, Line, useTurn } from './modalLine';

interface Props extends Omit<ModalProps, 'aria-label'> {
  /** What a screen reader calls it. */
  label: string;
}

/** Lies over everything else. Escape and the phone's back button ask it to close. */
export function Modal({
  label,
  visible = true,
  animationType = 'none',
  children,
  ...props
}: Props) {
  const isTurn = useTurn(visible, animationType !== 'none');
  const [line] = useState(createLine);
  return (
    <SystemModal aria-label={label} visible={isTurn} animationType={animationType} {...props}>
      <Line value={line}>{children}</Line>
    </SystemModal>
  );
}

import { Modal as SystemModal, type ModalProps } from 'react-native';

interface Props extends Omit<ModalProps, 'aria-label'> {
  /** What a screen reader calls it. */
  label: string;
}

/** Lies over everything else. Escape and the phone's back button ask it to close. */
export const Modal = ({ label, ...props }: Props) => <SystemModal aria-label={label} {...props} />;

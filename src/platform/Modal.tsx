import { createContext, useContext, useLayoutEffect, useState } from 'react';
import { Modal as SystemModal, StyleSheet, View, type ModalProps } from 'react-native';
import { isIPhone } from '@/resources/device';
import { useCloseOnBack } from './useCloseOnBack';
import { ignoreDoublePress } from './browser/doublePress';
import { createModalQueue, ModalQueueContext, useModalTurn } from './modalQueue';
import { observable } from './observable';

/** Whether the surrounding page is focused. True for components outside of any page. */
export const PageFocusContext = createContext(true);

/** How long a closed modal still counts: it fades out, and the tap or key that closed it may be followed by a second one. */
const CLOSING_MS = 700;

/** Number of open modals and alerts. */
export const openModalCount = observable(0);

/** Adds a modal or alert to `openModalCount`. Returns a function to call when it closes. */
export function countOpenModal(): () => void {
  const change = (by: number) => openModalCount.set(openModalCount.get() + by);
  change(1);
  return () => void setTimeout(change, CLOSING_MS, -1);
}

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
    const onClose = countOpenModal();
    return () => {
      ignoreDoublePress();
      onClose();
    };
  }, [isShown]);
  const [nestedQueue] = useState(createModalQueue);
  const content = <ModalQueueContext value={nestedQueue}>{children}</ModalQueueContext>;
  return (
    <SystemModal
      aria-label={label}
      visible={isShown}
      animationType={animationType}
      onRequestClose={onRequestClose}
      {...props}
      {...stopClicks}
    >
      {isIPhone ? (
        // React Native's modals ignore VoiceOver's gesture for closing. Only a view that isn't collapsed receives it.
        <View collapsable={false} onAccessibilityEscape={onRequestClose} style={styles.content}>
          {content}
        </View>
      ) : (
        content
      )}
    </SystemModal>
  );
}

const styles = StyleSheet.create({ content: { flex: 1 } });

/** Only needed in browsers: on phones, the back button calls `onRequestClose` of `Modal`. */
export const useCloseOnBack = (_isOpen: boolean, _onClose?: () => void): void => {};

/** A phone's own back button closes what lies over a page: see `onRequestClose` of `Modal`. */
export const useBackCloses = (_isOpen: boolean, _onClose?: () => void): void => {};

/** Whether the press that is being handled came from a physical keyboard. Always false on phones. */
export const isKeyPress = (): boolean => false;

export const afterKeyRelease = (callback: () => void): void => callback();

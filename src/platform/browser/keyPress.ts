/** Whether the press that is being handled came from a physical keyboard. On phones it never counts as one. */
export const isKeyPress = (): boolean => false;

export const afterKeyRelease = (callback: () => void): void => callback();

/** Only needed in browsers, where tabs share a store. On a phone, the app runs once and always owns its data. */
export const isShared = false;
export const isOurs = (): boolean => true;
export const signInMark = (): string => '';
export const claim = (_member: string): boolean => false;
export const giveUp = (): boolean => true;
export const onTaken = (_listener: () => void): void => {};

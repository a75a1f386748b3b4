/** A phone has the app once: what it keeps for a member is always this app's to read and write. */
export const isShared = false;
export const isOurs = (): boolean => true;
export const signInMark = (): string => '';
export const claim = (_member: string): boolean => false;
export const giveUp = (): boolean => true;
export const onTaken = (_listener: () => void): void => {};

/** Only needed in browsers, where tabs share a store. On a phone, the app runs once and always owns its data. */
export const isStoreShared = false;
export const ownsStore = (): boolean => true;
export const getSignInId = (): string => '';
export const claimStore = (_member: string): boolean => false;
export const releaseStore = (): boolean => true;
export const onOwnerChange = (_listener: () => void): void => {};

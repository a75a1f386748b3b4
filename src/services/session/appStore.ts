import { bindActions, type AppStore, type BoundActionCreators, type UserState } from '@/store';

let appStoreInstance: AppStore | undefined;

/** Called once, before any service is used. */
export function setAppStore(store: AppStore): void {
  appStoreInstance = store;
}

/** The app's Redux store, for code outside of components. */
export function appStore(): AppStore {
  if (!appStoreInstance) throw new Error('The store has not been started');
  return appStoreInstance;
}

export const actions = (): BoundActionCreators => bindActions(appStore().dispatch);

/** Returns the record of the signed-in member, or of the user who is signing up. */
export const member = (): UserState => appStore().getState().user;

import { bindActions, type AppStore, type BoundActionCreators, type UserState } from '@/store';

let current: AppStore | undefined;

/** Called once, before any service is used. */
export function setAppStore(store: AppStore): void {
  current = store;
}

/** The app's store, for services that work without a component. */
export function appStore(): AppStore {
  if (!current) throw new Error('The store has not been started');
  return current;
}

export const actions = (): BoundActionCreators => bindActions(appStore().dispatch);

/** The member's record as it is now. */
export const member = (): UserState => appStore().getState().user;

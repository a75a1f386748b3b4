import { getWebStore } from '../platform';

/** Signs a web host out and starts over with the public feed. */
export async function processLogout(redirect = true): Promise<void> {
  const store = getWebStore();
  if (store) {
    const logout = await store.logout();
    if (logout) store.dispatch(logout);
    const feed = await store.loadFeed(0, store.getCurrentState().feedState.pageSize, false);
    if (feed) store.dispatch(feed);
  }
  if (redirect && typeof location !== 'undefined') location.assign('/');
}

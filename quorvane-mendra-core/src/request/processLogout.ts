import { getWebStore } from '../platform';

/** Signs the member out of the web front end and loads the public feed. With `redirect`, also goes to the start page. */
export async function processLogout(redirect = true): Promise<void> {
  const store = getWebStore();
  if (store) {
    const logoutAction = await store.logout();
    if (logoutAction) store.dispatch(logoutAction);
    const feedAction = await store.loadFeed(0, store.getCurrentState().feedState.pageSize, false);
    if (feedAction) store.dispatch(feedAction);
  }
  if (redirect && typeof location !== 'undefined') location.assign('/');
}

import type { PlatformChatGroupData, PlatformUserData } from './Platform';

export interface WebAction {
  type: string;
}

/** The part of the web front end's store that requests and sign-in checks use. */
export interface WebStore {
  dispatch(action: WebAction): void;
  getCurrentState(): {
    feedState: { pageSize: number };
    userState?: { userId?: string | null };
  };
  loadRegisteredData(
    userData: PlatformUserData,
    chatGroups: PlatformChatGroupData['chatGroups'],
  ): Promise<WebAction>;
  logout(): Promise<WebAction | undefined>;
  /**
   * Loads a page of the home feed, newest first. The action replaces the loaded feed if `replaces` is true, and appends
   * to it otherwise.
   */
  loadFeed(startIndex: number, pageSize: number, replaces: boolean): Promise<WebAction | undefined>;
}

let current: WebStore | undefined;

/** Called when the web front end loads its store. The phone app has no such store. */
export function setWebStore(store?: WebStore): void {
  current = store;
}

export function getWebStore(): WebStore | undefined {
  return current;
}

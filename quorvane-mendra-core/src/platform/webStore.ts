import type { PlatformChatGroupData, PlatformUserData } from './Platform';

export interface WebAction {
  type: string;
}

/** What requests and sign-in checks need of the web front end's store. */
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
  /** Newest first. */
  loadFeed(
    startIndex: number,
    pageSize: number,
    registered: boolean,
  ): Promise<WebAction | undefined>;
}

let current: WebStore | undefined;

/** The store hands itself in when it is loaded; phones have none. */
export function setWebStore(store?: WebStore): void {
  current = store;
}

export function getWebStore(): WebStore | undefined {
  return current;
}

import './replaceBlockedLocalStorage'; // must come first: if the browser blocks `localStorage`, using it throws otherwise
import { isMemberKey } from './deviceKeys';

/** Stores the ID of the signed-in member and the time of the sign-in, separated by a space. */
const OWNER_KEY = 'owner';

/** The sign-in that this tab belongs to; null while signed out. */
let ownSignIn = localStorage.getItem(OWNER_KEY);

/** All tabs of a browser share one store. */
export const isStoreShared = true;

/**
 * Whether this tab may read and write member data. While it was in the background, another member may have signed in: its
 * state is stale then, and must neither overwrite nor delete the new member's data.
 */
export const ownsStore = (): boolean => localStorage.getItem(OWNER_KEY) === ownSignIn;

/** Identifies the current sign-in without revealing the member. Empty while signed out. */
export const getSignInId = (): string => ownSignIn?.split(' ').at(-1) ?? '';

/**
 * Makes the member who has just signed in the owner of the store. Returns true if the store belonged to another member, whose
 * data is deleted here, or to nobody. The caller must then write all its data again.
 */
export function claimStore(member: string): boolean {
  const previousOwner = localStorage.getItem(OWNER_KEY);
  if (previousOwner !== null && previousOwner === ownSignIn) return false;
  const belongsToAnotherMember = previousOwner !== null && !previousOwner.startsWith(`${member} `);
  if (belongsToAnotherMember) {
    for (const key of Object.keys(localStorage)) {
      if (isMemberKey(key)) localStorage.removeItem(key);
    }
  }
  try {
    localStorage.setItem(OWNER_KEY, `${member} ${Date.now()}`);
  } catch {
    // The storage is full, so the member's data may be incomplete. Without an owner, `claimStore` returns true at the next sign-in,
    // and everything is written again.
    localStorage.removeItem(OWNER_KEY);
  }
  ownSignIn = localStorage.getItem(OWNER_KEY);
  return belongsToAnotherMember || previousOwner === null;
}

/** Ends the session in all tabs. Returns false, and changes nothing, if another member owns the store by now. */
export function releaseStore(): boolean {
  if (!ownsStore()) return false;
  localStorage.removeItem(OWNER_KEY);
  ownSignIn = null;
  return true;
}

/** Calls the listener when another tab has signed out or signed in, immediately or once this tab is active again. */
export function onOwnerChange(listener: () => void): void {
  const checkOwner = () => {
    if (!ownsStore()) listener();
  };
  window.addEventListener('storage', checkOwner);
  window.addEventListener('pageshow', checkOwner);
  document.addEventListener('visibilitychange', checkOwner);
}

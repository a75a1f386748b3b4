import './refusedStorage';
import { isMembers } from './deviceKeys';

/** Holds the id of the member who is signed in, and a mark of that sign-in. */
const KEY = 'owner';

/** The sign-in that this tab belongs to; null in one where nobody is signed in. */
let own = localStorage.getItem(KEY);

/** All tabs of a browser have one store. */
export const isShared = true;

/**
 * Whether this tab may read and write what is kept for a member. Another tab may have slept while somebody else signed in:
 * what it still knows is about the former member, and must neither replace the new one's records nor wipe them.
 */
export const isOurs = (): boolean => localStorage.getItem(KEY) === own;

/** Tells one sign-in from another, and says nothing about the member. "" where nobody is signed in. */
export const signInMark = (): string => own?.split(' ').at(-1) ?? '';

/**
 * The member has signed in here: from now on the store is theirs. True when what it held isn't: another member's records, which
 * are gone, or those of somebody on the way in.
 */
export function claim(member: string): boolean {
  const former = localStorage.getItem(KEY);
  if (former !== null && former === own) return false;
  const isOthers = former !== null && !former.startsWith(`${member} `);
  if (isOthers) {
    for (const key of Object.keys(localStorage)) {
      if (isMembers(key)) localStorage.removeItem(key);
    }
  }
  try {
    localStorage.setItem(KEY, `${member} ${Date.now()}`);
  } catch {
    localStorage.removeItem(KEY); // a full store keeps nothing of this session either
  }
  own = localStorage.getItem(KEY);
  return isOthers || former === null;
}

/** The session ends here, and with it in all tabs. False when the store is another member's by now. */
export function giveUp(): boolean {
  if (!isOurs()) return false;
  localStorage.removeItem(KEY);
  own = null;
  return true;
}

/** Tells when another tab has ended the session of this one, or has begun one of its own: at once, or on waking. */
export function onTaken(listener: () => void): void {
  const look = () => {
    if (!isOurs()) listener();
  };
  window.addEventListener('storage', look);
  window.addEventListener('pageshow', look);
  document.addEventListener('visibilitychange', look);
}

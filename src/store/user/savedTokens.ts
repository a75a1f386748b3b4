/*
 * Keeps the member's tokens as JSON, each under its own secure-store key, so one unreadable entry
 * costs one token and not all.
 */
import { secureStore } from '@/platform/stores/secureStore';
import { logFailure } from '../failures';
import { initialState } from './initialState';
import type { UserState } from './types';

/** These fields of the member's record stand in the phone's secure store, each under a key of its own. */
export const tokenFields = [
  'accessToken',
  'coreTokenData',
  'sendBirdAccessToken',
  'streamToken',
] as const;

const keyOf = (field: (typeof tokenFields)[number]) => `store.user.${field}`;

export function readTokens(): Partial<UserState> {
  const saved = tokenFields.map((field): [string, unknown] => {
    try {
      return [field, JSON.parse(secureStore.getItem(keyOf(field)) ?? 'null')];
    } catch (failure) {
      logFailure(`restore ${field}`, failure);
      return [field, null];
    }
  });
  // A missing key and a failed read both arrive here as null and are dropped, so the result has no
  // entry for them.
  return Object.fromEntries(saved.filter(([, token]) => token !== null));
}

export function writeTokens(user: UserState, former: UserState): void {
  for (const field of tokenFields) {
    if (user[field] === former[field]) continue;
    try {
      // A token back at its initial value has its key deleted, so the next read omits it.
      if (user[field] === initialState[field]) secureStore.removeItem(keyOf(field));
      else secureStore.setItem(keyOf(field), JSON.stringify(user[field]));
    } catch (failure) {
      logFailure(`save ${field}`, failure);
    }
  }
}

import { ownsStore } from '@/platform/stores/ownership';
import { secureStore } from '@/platform/stores/secureStore';
import { logFailure } from '../failures';
import { initialState } from './initialState';
import type { UserState } from './types';

export const tokenFields = [
  'accessToken',
  'coreTokenData',
  'sendBirdAccessToken',
  'streamToken',
] as const;

/**
 * Fields that a member needs to stay signed in. The secure store has a separate key for each, so they survive if the rest of
 * the record is lost or corrupt.
 */
const sessionFields = [...tokenFields, 'isLoggedIn', 'oauthId', 'oauthProvider'] as const;

const toKey = (field: (typeof sessionFields)[number]) => `store.user.${field}`;

export function readSession(): Partial<UserState> {
  const entries = sessionFields.map((field): [string, unknown] => {
    try {
      return [field, JSON.parse(secureStore.getItem(toKey(field)) ?? 'null')];
    } catch (failure) {
      logFailure(`restore ${field}`, failure);
      return [field, null];
    }
  });
  return Object.fromEntries(entries.filter(([, value]) => value !== null));
}

export function removeSession(): void {
  for (const field of sessionFields) secureStore.removeItem(toKey(field));
}

/** Writes changed fields. Until the member is logged in, only removes them: there is no session to save yet. */
export function writeSession(user: UserState, previous: UserState): void {
  if (!ownsStore()) return;
  for (const field of sessionFields) {
    if (user[field] === previous[field]) continue;
    try {
      if (user[field] === initialState[field]) secureStore.removeItem(toKey(field));
      else if (user.isLoggedIn) secureStore.setItem(toKey(field), JSON.stringify(user[field]));
    } catch (failure) {
      logFailure(`save ${field}`, failure);
    }
  }
}

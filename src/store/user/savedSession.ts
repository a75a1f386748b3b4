import { isOurs } from '@/platform/stores/ownership';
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
 * What a session hangs on. These fields of the member's record stand in the phone's secure store, each under a key of its
 * own: they are whole whatever becomes of the rest.
 */
const sessionFields = [...tokenFields, 'isLoggedIn', 'oauthId', 'oauthProvider'] as const;

const keyOf = (field: (typeof sessionFields)[number]) => `store.user.${field}`;

export function readSession(): Partial<UserState> {
  const saved = sessionFields.map((field): [string, unknown] => {
    try {
      return [field, JSON.parse(secureStore.getItem(keyOf(field)) ?? 'null')];
    } catch (failure) {
      logFailure(`restore ${field}`, failure);
      return [field, null];
    }
  });
  return Object.fromEntries(saved.filter(([, value]) => value !== null));
}

export function forgetSession(): void {
  for (const field of sessionFields) secureStore.removeItem(keyOf(field));
}

export function writeSession(user: UserState, former: UserState): void {
  if (!isOurs()) return;
  for (const field of sessionFields) {
    if (user[field] === former[field]) continue;
    try {
      if (user[field] === initialState[field]) secureStore.removeItem(keyOf(field));
      else secureStore.setItem(keyOf(field), JSON.stringify(user[field]));
    } catch (failure) {
      logFailure(`save ${field}`, failure);
    }
  }
}

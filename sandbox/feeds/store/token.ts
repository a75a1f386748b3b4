import jwt from 'jsonwebtoken';
import type { FeedsState } from './state';

export const feedToken = (state: FeedsState, userId: string): string =>
  jwt.sign({ user_id: userId }, state.secret, { algorithm: 'HS256', noTimestamp: true });

/** Returns the id of the member that the token belongs to, or undefined if it is invalid. */
export function memberOfToken(state: FeedsState, token: unknown): string | undefined {
  if (typeof token !== 'string') return undefined;
  try {
    const payload = jwt.verify(token, state.secret, { algorithms: ['HS256'] });
    const id: unknown = typeof payload === 'object' ? payload.user_id : undefined;
    return typeof id === 'string' ? id : undefined;
  } catch {
    return undefined;
  }
}

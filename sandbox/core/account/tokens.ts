/*
 * Builds the response for a member whose sign-in is complete. `tokensFor` opens a full session,
 * not a halfway one, and adds the tokens for feeds and chat; `signedInRecord` merges them with the
 * base data and the member's own record. Each call stores another session, so call it once per
 * sign-in.
 */
import { randomBytes } from 'node:crypto';
import { chatToken } from '../../chat/token';
import { feedToken } from '../../feeds/store/token';
import type { Member, World } from '../../world/types';
import { baseData } from '../community/baseData';
import { ownRecord } from '../profile/records';
import { openSession } from './session';

/** Starts a session and creates the member's tokens for feeds and chat. */
export function tokensFor(world: World, { id }: Member) {
  const session = openSession(world, id);
  return {
    ...session,
    refreshToken: randomBytes(32).toString('base64url'),
    refreshTokenExpirationTime: session.accessTokenExpirationTime,
    streamToken: feedToken(world.feeds, id),
    sendbirdToken: chatToken(world, id),
  };
}

export const signedInRecord = (world: World, me: Member) => ({
  ...baseData,
  ...ownRecord(world, me),
  ...tokensFor(world, me),
  proxyLogin: me.proxyLogin,
});

import { createHash, randomBytes } from 'node:crypto';
import type { Call } from '../../service/endpoints';
import { HttpError } from '../../service/httpError';
import type { Member, Session, World } from '../../world/types';

const day = 24 * 60 * 60 * 1000;
/** Long, because the app never refreshes its access token. */
const lifetimeMs = 365 * day;
const halfwayLifetimeMs = day / 24; // one hour

/** Sessions are stored under the hash of their token, not the token itself. */
const hashToken = (token: string) => createHash('sha256').update(token).digest('base64url');
export const newToken = () => randomBytes(32).toString('base64url');
const getToken = ({ header }: Call) => header('authorization') ?? '';

export interface MemberCall extends Call {
  me: Member;
}

/** Starts a session. With 'halfway', it is valid only for entering the second factor. */
export function openSession(world: World, memberId: string, step?: 'halfway') {
  const accessToken = newToken();
  const halfway = step === 'halfway';
  const expires = Date.now() + (halfway ? halfwayLifetimeMs : lifetimeMs);
  world.sessions[hashToken(accessToken)] = { memberId, expires, halfway };
  return { accessToken, accessTokenExpirationTime: expires };
}

export function closeSession(call: Call): void {
  delete call.world.sessions[hashToken(getToken(call))];
}

const invalidTokenError = () => new HttpError(401, 'Please sign in again.', 'INVALID_ACCESS_TOKEN');

function requireSession({ world }: Call, token: string): Session {
  const session = world.sessions[hashToken(token)];
  if (!session || session.expires < Date.now()) throw invalidTokenError();
  return session;
}

function requireMember({ world }: Call, { memberId }: Session): Member {
  const me = world.members[memberId];
  if (!me) throw new HttpError(401, 'This account no longer exists.', 'NON_EXISTENT_USER');
  me.lastSeen = Date.now();
  return me;
}

/** Adds the signed-in member to the call. Throws if there is none, or if their second factor is still missing. */
export function requireSignedIn(call: Call, token = getToken(call)): MemberCall {
  const session = requireSession(call, token);
  if (session.halfway) throw invalidTokenError();
  return { ...call, me: requireMember(call, session) };
}

/** Returns the member of the session, even if only the password has been checked so far. */
export const requirePasswordCheckedMember = (call: Call): Member =>
  requireMember(call, requireSession(call, getToken(call)));

/**
 * Throws if the caller may not add a second factor to the account. If the account already has a second factor, the caller
 * must have used it to sign in. Otherwise, somebody who knows only the password could add their own phone or passkey.
 */
export function requireRightToAddFactor(call: Call, me: Member): void {
  if (me.phone || me.passkeys.length > 0) requireSignedIn(call);
}

/** Returns the signed-in member, or undefined if the request has no token. Throws if the token is invalid. */
export const getSignedInMember = (call: Call): Member | undefined =>
  getToken(call) ? requireSignedIn(call).me : undefined;

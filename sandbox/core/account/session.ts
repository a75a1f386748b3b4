import { createHash, randomBytes } from 'node:crypto';
import type { Call } from '../../service/endpoints';
import { Refusal } from '../../service/refusal';
import type { Member, Session, World } from '../../world/types';

const day = 24 * 60 * 60 * 1000;
/** The app never renews its access token, and nobody should have to sign in again after a quiet summer. */
const lifetime = 365 * day;
const halfwayLifetime = day / 24;

/** Only the hash of a token is kept. */
const keyOf = (token: string) => createHash('sha256').update(token).digest('base64url');
export const newToken = () => randomBytes(32).toString('base64url');
const tokenOf = ({ header }: Call) => header('authorization') ?? '';

export interface MemberCall extends Call {
  me: Member;
}

export function openSession(world: World, memberId: string, step?: 'halfway') {
  const accessToken = newToken();
  const halfway = step === 'halfway';
  const expires = Date.now() + (halfway ? halfwayLifetime : lifetime);
  world.sessions[keyOf(accessToken)] = { memberId, expires, halfway };
  return { accessToken, accessTokenExpirationTime: expires };
}

export function closeSession(call: Call): void {
  delete call.world.sessions[keyOf(tokenOf(call))];
}

const refused = () => new Refusal(401, 'Please sign in again.', 'INVALID_ACCESS_TOKEN');

function sessionOf({ world }: Call, token: string): Session {
  const session = world.sessions[keyOf(token)];
  if (!session || session.expires < Date.now()) throw refused();
  return session;
}

function memberOf({ world }: Call, { memberId }: Session): Member {
  const me = world.members[memberId];
  if (!me) throw new Refusal(401, 'This account no longer exists.', 'NON_EXISTENT_USER');
  me.lastSeen = Date.now();
  return me;
}

/** For endpoints that are a member's alone. */
export function signedIn(call: Call, token = tokenOf(call)): MemberCall {
  const session = sessionOf(call, token);
  if (session.halfway) throw refused();
  return { ...call, me: memberOf(call, session) };
}

/** For the second factor: the password was right, but that's all. */
export const halfwayOrSignedIn = (call: Call): Member =>
  memberOf(call, sessionOf(call, tokenOf(call)));

/**
 * For whoever gives their account another second factor. The password alone is enough only while it has none: else it
 * could be used to get past the one that is there.
 */
export function requireFactor(call: Call, me: Member): void {
  if (me.phone || me.passkeys.length > 0) signedIn(call);
}

/** For endpoints that members and newcomers share. */
export const optionallySignedIn = (call: Call): Member | undefined =>
  tokenOf(call) ? signedIn(call).me : undefined;

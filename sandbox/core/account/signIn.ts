/*
 * Covers signing in and out, the checks before registration and the reset of a forgotten password.
 * A login verifies the password and then returns either full tokens or a halfway session, which
 * `requireSignedIn` rejects until the second factor is entered. A reset takes two calls: the first
 * stores a token in `sandbox.pending.resets` and sends it as a link, the second exchanges it for a
 * new password.
 */
import { isValidPassword } from 'quorvane-mendra-core';
import { getUnexpired } from '../../sandbox';
import type { Body } from '../../service/body';
import type { Call, Endpoints } from '../../service/endpoints';
import { HttpError } from '../../service/httpError';
import { hashPassword, verifyPassword } from '../../world/passwords';
import type { Member, World } from '../../world/types';
import { baseData } from '../community/baseData';
import { ownRecord } from '../profile/records';
import { closeSession, requirePasswordCheckedMember, newToken, openSession } from './session';
import type { MemberCall } from './session';
import { registerDevice } from './settings';
import { signedInRecord } from './tokens';

const closedAccountCode = 1100;
const resetLifetimeMs = 60 * 60 * 1000;

export const normalizeEmail = (address: string): string => address.trim().toLowerCase();

/**
 * Only the given address is normalized here. The stored one is compared as it is, so it has to be
 * saved trimmed and in lower case to be found.
 */
export const memberByEmail = (world: World, address: string): Member | undefined =>
  Object.values(world.members).find(({ emailAddress }) => emailAddress === normalizeEmail(address));

/** Returns the member with this email address and password. Throws if they are wrong or the account is closed. */
export async function memberByPassword(world: World, request: Body): Promise<Member> {
  const address = request.text('emailAddress');
  const member = memberByEmail(world, address);
  // Falls back to the hash kept for a closed account, so that its former owner can be recognized
  // by password too.
  const hash = member?.passwordHash ?? world.closedAccounts[normalizeEmail(address)];
  if (!hash || !(await verifyPassword(request.text('password'), hash)))
    throw new HttpError(400, 'The email address or password is not right.', 'SIGN_IN_ERROR');
  // Reached only with the right password of a closed account. Anybody else gets the same error as
  // for an unknown address.
  if (!member)
    throw new HttpError(400, 'Write to us if you would like to come back.', closedAccountCode);
  return member;
}

export function requireEmail(address: string): void {
  if (!/^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(normalizeEmail(address)))
    throw new HttpError(400, 'Please enter a valid email address.');
}

export function requireNewEmail(world: World, address: string): void {
  requireEmail(address);
  if (memberByEmail(world, address))
    throw new HttpError(409, 'There is already an account with this email address.');
}

export function requireValidPassword(password: string): void {
  if (!isValidPassword(password))
    throw new HttpError(
      400,
      'A password needs at least 10 characters, with upper and lower case, a digit and a special character.',
    );
}

/** Returns the member's tokens. If a second factor is needed, returns only an access token for entering it. */
async function logIn({ world, body }: Call) {
  const request = body.record('loginRequest');
  const me = await memberByPassword(world, request);
  // With `proxyLogin`, the password alone completes the login. The device is registered only on
  // this path, so a halfway login doesn't move a device to this member.
  if (me.proxyLogin) {
    const pushToken = request.text('pushToken') || null;
    const device = request.text('deviceUuid');
    if (device) registerDevice(world, me, device, { os: request.text('deviceType'), pushToken });
    return signedInRecord(world, me);
  }
  return {
    ...baseData,
    ...ownRecord(world, me),
    ...openSession(world, me.id, 'halfway'),
    proxyLogin: false,
  };
}

export const signInEndpoints: Endpoints<Call> = {
  /** Health check of the service. If the request has a token, also throws if the session is no longer valid. */
  '/native/testApi': (call) => {
    // A halfway session passes this check as well, so the app can call it before the second factor
    // is entered.
    if (call.header('authorization')) requirePasswordCheckedMember(call);
  },

  '/native/login': logIn,

  '/native/validateRegistrationInfo': ({ world, body }) => {
    // Only checks the input and stores nothing. A problem with the address is reported before one
    // with the password.
    requireNewEmail(world, body.text('emailAddress'));
    requireValidPassword(body.text('password'));
    return baseData;
  },

  /** The response is the same whether or not the account exists, so that nobody can find out who has one. */
  '/shared/requestResetPasswordEmail': ({ sandbox, world, body, header }) => {
    const member = memberByEmail(world, body.text('emailAddress'));
    if (!member) return;
    const token = newToken();
    const expires = Date.now() + resetLifetimeMs;
    sandbox.pending.resets.set(token, { memberId: member.id, expires });
    const pageUrl = `http://${header('host')}/site/reset-password/`;
    sandbox.send(member.emailAddress, `Choose a new password: ${pageUrl}?token=${token}`);
  },

  '/shared/resetPassword': ({ sandbox, world, body }) => {
    const token = body.text('token');
    const reset = getUnexpired(sandbox.pending.resets, token);
    // Stays undefined if the token is unknown or expired, or if the member has gone since the link
    // was sent. All of these end in the same error.
    const member = reset && world.members[reset.memberId];
    if (!member) throw new HttpError(400, 'This link has expired. Please ask for a new one.');
    // Has to come before the token is deleted, so that a rejected password leaves the link usable
    // for another try.
    requireValidPassword(body.text('newPassword'));
    sandbox.pending.resets.delete(token);
    member.passwordHash = hashPassword(body.text('newPassword'));
    // Ends every session of the member, including halfway ones, so that sessions opened with the
    // old password stop working. `Object.entries` returns a separate list, which makes it fine to
    // delete during the loop.
    for (const [key, session] of Object.entries(world.sessions))
      if (session.memberId === member.id) delete world.sessions[key];
  },
};

export const signOutEndpoints: Endpoints<MemberCall> = {
  '/shared/validateToken': () => undefined,

  '/native/logout': (call) => {
    // Devices and sessions are stored apart. Closing only the session would leave the device
    // registered for this member's pushes.
    delete call.me.devices[call.body.text('deviceId')];
    closeSession(call);
  },
};

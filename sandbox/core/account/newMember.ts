/*
 * Turns a sign-up request into a stored member and a signed-in response. The checks on email
 * address, password and username come first, then the proof of a second factor is taken from
 * `sandbox.pending`, where the phone and passkey endpoints left it. Only then does the member
 * enter the world, followed by the device and the feed user.
 */
import { randomUUID } from 'node:crypto';
import { convertToUserResponseObject } from 'quorvane-mendra-core';
import { getUnexpired } from '../../sandbox';
import type { Body } from '../../service/body';
import type { Call, Endpoints } from '../../service/endpoints';
import { HttpError } from '../../service/httpError';
import { defaultSettings } from '../../world/fromSeed';
import { hashPassword } from '../../world/passwords';
import type { Member } from '../../world/types';
import { mergeProfile } from '../profile/answers';
import { updateFeedUser } from '../profile/feedUser';
import { ownRecord } from '../profile/records';
import { phoneFrom, takeVerifiedPhone } from './phoneCodes';
import { registerDevice } from './settings';
import { normalizeEmail, requireValidPassword, requireNewEmail } from './signIn';
import { tokensFor } from './tokens';
import { checkUsername } from './usernames';

/**
 * Creates an account. Its second factor is the phone number in the request, which must already be verified. Without a
 * number, it is the passkey that was registered for this email address. Without either, the member is unverified.
 */
export function addMember({ sandbox, world }: Call, request: Body): Member {
  // The normalized address is also the key of `newPasskeys` and `closedAccounts`, so the raw
  // spelling could miss an entry there.
  const emailAddress = normalizeEmail(request.text('emailAddress'));
  const username = request.text('displayName');
  requireNewEmail(world, emailAddress);
  requireValidPassword(request.text('password1'));
  if (!checkUsername(world, username).available)
    throw new HttpError(409, 'This username has already been taken.', 1280); // `errorCodes.taken` in usernames.ts
  const profile = { ...mergeProfile(world, request), username };

  const phone = phoneFrom(request);
  // Uses up the verification, so it must follow the checks above: after a 409 for a taken
  // username, the client can retry without verifying the phone again. It throws if the number
  // belongs to another account.
  if (phone) takeVerifiedPhone(sandbox, phone);
  // A phone number takes precedence. If a request has one and a passkey is pending too, the
  // account starts without the passkey, and the entry is deleted below all the same.
  const passkey = phone
    ? undefined
    : getUnexpired(sandbox.pending.newPasskeys, emailAddress)?.passkey;
  sandbox.pending.newPasskeys.delete(emailAddress);

  const me: Member = {
    id: randomUUID(),
    emailAddress,
    passwordHash: hashPassword(request.text('password1')),
    phone,
    proxyLogin: false,
    role: phone || passkey ? 'verified_user' : 'unverified_user',
    created: Date.now(),
    lastSeen: Date.now(),
    alwaysOnline: false,
    renamed: [],
    profile,
    settings: {
      ...defaultSettings,
      enableSubscriptionLetter: request.flag('enableSubscriptionLetter') ?? true,
    },
    blockedIds: [],
    hiddenIds: [],
    reportedPostIds: [],
    supportedPostIds: [],
    groupVisits: {},
    devices: {},
    passkeys: passkey ? [passkey] : [],
  };
  world.members[me.id] = me;
  const pushToken = request.text('deviceToken') || null;
  registerDevice(world, me, request.text('deviceUuid'), {
    os: request.text('deviceType'),
    pushToken,
  });
  // The address has an account again, so it must no longer count as closed.
  delete world.closedAccounts[emailAddress];
  updateFeedUser(sandbox.feeds, me);
  return me;
}

export const newMemberEndpoints: Endpoints<Call> = {
  '/shared/validateDisplayName': ({ world, body }) =>
    checkUsername(world, body.text('displayName')),

  '/native/createUserProfile': (call) => {
    const { world, body } = call;
    const me = addMember(call, body.record('userRequest'));
    // Tokens are spread last, so they win over fields of the same name in the member's record.
    const record = { ...ownRecord(world, me), ...tokensFor(world, me) };
    return { data: { user: convertToUserResponseObject(record, true, 'vdr') } };
  },
};

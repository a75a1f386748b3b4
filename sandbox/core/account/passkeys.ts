/*
 * Registers passkeys, signs members in with them and lists or deletes them. Registration and
 * sign-in each take two requests: the first creates options and saves their challenge, the second
 * takes that challenge back and checks the browser's response against it. Registration keys the
 * challenge by email address, sign-in by a random id. A passkey for an address without an account
 * waits in `sandbox.pending` until `addMember` picks it up.
 */
import { randomUUID } from 'node:crypto';
import {
  generateAuthenticationOptions,
  generateRegistrationOptions,
  verifyAuthenticationResponse,
  verifyRegistrationResponse,
} from '@simplewebauthn/server';
import type { AuthenticationResponseJSON, RegistrationResponseJSON } from '@simplewebauthn/server';
import { getUnexpired } from '../../sandbox';
import type { Call, Endpoints } from '../../service/endpoints';
import { HttpError } from '../../service/httpError';
import { productName } from '../../world/productName';
import type { Member, Passkey } from '../../world/types';
import { getPasswordCheckedWebMember } from '../web/passwordChecked';
import { closeSession, requirePasswordCheckedMember, requireRightToAddFactor } from './session';
import type { MemberCall } from './session';
import { memberByEmail, normalizeEmail } from './signIn';
import { signedInRecord } from './tokens';

/** Relying party: browsers offer these passkeys to pages of this host only, on any port. */
const host = 'localhost';
/**
 * Ten minutes, both for answering a challenge and for completing the sign-up after registering a
 * passkey.
 */
const lifetimeMs = 10 * 60 * 1000;

const passkeyError = () =>
  new HttpError(400, 'This passkey could not be verified.', 'SIGN_IN_ERROR');

function originOf({ header }: Call): string {
  const origin = header('origin') ?? `http://${header('host')}`;
  if (new URL(origin).hostname !== host) throw passkeyError();
  return origin;
}

function getOsName({ header }: Call): string {
  const agent = header('user-agent') ?? '';
  // The first match wins, so the order matters: user agents of iPhones also contain "Mac OS", and
  // those of Android devices contain "Linux".
  const systems = [
    ['iPhone', 'iOS'],
    ['iPad', 'iOS'],
    ['Android', 'Android'],
    ['Mac OS', 'macOS'],
    ['Windows', 'Windows'],
    ['Linux', 'Linux'],
  ] as const;
  return systems.find(([word]) => agent.includes(word))?.[1] ?? 'Unknown device';
}

function saveChallenge({ sandbox }: Call, key: string, challenge: string): void {
  // A second start under the same key replaces the first challenge, so only the latest
  // registration attempt for an email address can be finished.
  sandbox.pending.challenges.set(key, { challenge, expires: Date.now() + lifetimeMs });
}

function takeChallenge({ sandbox }: Call, key: string): string {
  const entry = getUnexpired(sandbox.pending.challenges, key);
  // Deleted before the check and before any verification, so a challenge works once. After a
  // failed attempt, the client has to start again.
  sandbox.pending.challenges.delete(key);
  if (!entry) throw passkeyError();
  return entry.challenge;
}

/** Returns the account with this email address, if there is one. Throws if it isn't the caller's. */
function getOwnAccount(call: Call, emailAddress: string): Member | undefined {
  const owner = memberByEmail(call.world, emailAddress);
  if (!owner) return undefined;
  // An existing account needs a caller whose password was checked, through either the web session
  // or the app's. A new address needs neither, because there is no account to protect yet.
  const me = getPasswordCheckedWebMember(call) ?? requirePasswordCheckedMember(call);
  requireRightToAddFactor(call, me);
  // Compares object identity, so both lookups must return the member object held in the world, not
  // a copy.
  if (me !== owner) throw new HttpError(403, 'This is not the email address of your account.');
  return owner;
}

async function verifyNewPasskey(call: Call, emailAddress: string): Promise<Passkey> {
  const { registrationInfo } = await verifyRegistrationResponse({
    response: call.body.raw('data') as RegistrationResponseJSON,
    expectedChallenge: takeChallenge(call, emailAddress),
    expectedOrigin: originOf(call),
    expectedRPID: host,
  }).catch(() => {
    throw passkeyError();
  });
  // The library resolves without this info when the response isn't verified, so its absence counts
  // as a failure.
  if (!registrationInfo) throw passkeyError();
  const { id, publicKey, counter } = registrationInfo.credential;
  // The key is kept as base64url text and turned back into bytes at sign-in. The two encodings
  // must match, or no signature would verify.
  return {
    credentialId: id,
    publicKey: Buffer.from(publicKey).toString('base64url'),
    counter,
    osName: getOsName(call),
    created: Date.now(),
  };
}

const passkeyRecords = ({ passkeys }: Member) =>
  passkeys.map(({ credentialId, osName, created }) => ({
    credentialId,
    osName,
    created: new Date(created).toISOString(),
  }));

export const passkeyEndpoints: Endpoints<Call> = {
  '/shared/passkeyRegisterStart': async (call) => {
    const emailAddress = normalizeEmail(call.body.text('emailAddress'));
    const owner = getOwnAccount(call, emailAddress);
    // The account's existing passkeys are excluded, so that an authenticator holding one of them
    // doesn't register twice. During sign-up there is no owner and the list is undefined.
    const currentRegisterOptions = await generateRegistrationOptions({
      rpName: productName,
      rpID: host,
      userName: emailAddress,
      userID: new TextEncoder().encode(emailAddress),
      excludeCredentials: owner?.passkeys.map(({ credentialId }) => ({ id: credentialId })),
      authenticatorSelection: { residentKey: 'required', userVerification: 'required' },
    });
    saveChallenge(call, emailAddress, currentRegisterOptions.challenge);
    return { currentRegisterOptions };
  },

  /** Adds a passkey to the account. During sign-up, stores the passkey until the account is created. */
  '/shared/passkeyRegisterFinish': async (call) => {
    const emailAddress = normalizeEmail(call.body.text('emailAddress'));
    const owner = getOwnAccount(call, emailAddress);
    const passkey = await verifyNewPasskey(call, emailAddress);
    if (owner) owner.passkeys.push(passkey);
    else {
      // Registering again before the account exists replaces the waiting passkey and restarts its
      // ten minutes.
      const expires = Date.now() + lifetimeMs;
      call.sandbox.pending.newPasskeys.set(emailAddress, { passkey, expires });
    }
    return { verified: true };
  },

  '/shared/passkeyRegisterFinishAndLogin': async (call) => {
    const emailAddress = normalizeEmail(call.body.text('emailAddress'));
    const me = getOwnAccount(call, emailAddress);
    if (!me) throw passkeyError();
    // Verification comes before the session is closed, so a failed attempt leaves the caller's
    // session as it was.
    me.passkeys.push(await verifyNewPasskey(call, emailAddress));
    closeSession(call); // the response contains the token of a new one
    return signedInRecord(call.world, me);
  },

  '/shared/passkeySignInStart': async (call) => {
    // Addresses without an account are dropped. The passkeys of the remaining members are offered
    // together, so one request can cover several accounts on a device.
    const members = call.body
      .texts('emailList')
      .flatMap((address) => memberByEmail(call.world, address) ?? []);
    const passkeys = members.flatMap((member) => member.passkeys);
    if (passkeys.length === 0) return { status: 'none' };
    const signInOptions = await generateAuthenticationOptions({
      rpID: host,
      allowCredentials: passkeys.map(({ credentialId }) => ({ id: credentialId })),
      userVerification: 'required',
    });
    // The challenge may belong to several members, so no single email address could serve as its
    // key. The client sends this id back to finish.
    const optionsId = randomUUID();
    saveChallenge(call, optionsId, signInOptions.challenge);
    return { status: 'good', signInOptions, optionsId };
  },

  /** Identifies the member by the passkey, not by the email address in the request. */
  '/shared/passkeySignInFinish': async (call) => {
    const { world, body } = call;
    const expectedChallenge = takeChallenge(call, body.text('optionsId'));
    const id = body.record('data').text('id');
    // Searches all members for the credential id. The first owner found decides the result: a
    // failed verification throws instead of trying further members.
    for (const me of Object.values(world.members)) {
      const passkey = me.passkeys.find(({ credentialId }) => credentialId === id);
      if (!passkey) continue;
      const { verified, authenticationInfo } = await verifyAuthenticationResponse({
        response: body.raw('data') as AuthenticationResponseJSON,
        expectedChallenge,
        expectedOrigin: originOf(call),
        expectedRPID: host,
        credential: {
          id,
          publicKey: Buffer.from(passkey.publicKey, 'base64url'),
          counter: passkey.counter,
        },
      }).catch(() => {
        throw passkeyError();
      });
      if (!verified) throw passkeyError();
      // The library refuses a counter that hasn't grown, unless both values are 0. With 7 stored,
      // a response with 7 fails and one with 8 passes, so the new value must be saved for the next
      // sign-in.
      passkey.counter = authenticationInfo.newCounter;
      return signedInRecord(world, me);
    }
    throw passkeyError();
  },
};

export const ownPasskeyEndpoints: Endpoints<MemberCall> = {
  '/shared/getPasskeys': ({ me }) => passkeyRecords(me),

  '/shared/deletePasskey': ({ me, body }) => {
    const id = body.text('credentialId');
    // An unknown id removes nothing, and the caller gets the unchanged list.
    me.passkeys = me.passkeys.filter(({ credentialId }) => credentialId !== id);
    return passkeyRecords(me);
  },
};

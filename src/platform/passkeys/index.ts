import type { PasskeyRegisterOptions, PasskeySignInOptions } from 'quorvane-mendra-core';
import { create, get } from 'react-native-passkeys';
import { base64UrlToText, encodedOnce, toBase64Url } from './base64Url';

const noPasskey = () => new Error('No passkey was given');

/** Lets the member make a passkey. What comes back is for the server to verify. */
export async function createPasskey({ user, ...options }: PasskeyRegisterOptions) {
  const passkey = await create({
    ...options,
    user: { ...user, id: encodedOnce(user.id) },
    challenge: toBase64Url(options.challenge),
  });
  if (!passkey) throw noPasskey();
  return passkey;
}

/** Lets the member sign in with a passkey. `account` is whose it is, as far as it says so itself. */
export async function getPasskey(options: PasskeySignInOptions) {
  const assertion = await get({ ...options, challenge: toBase64Url(options.challenge) });
  if (!assertion) throw noPasskey();
  const { userHandle } = assertion.response;
  return { assertion, account: userHandle ? base64UrlToText(toBase64Url(userHandle)) : '' };
}

export type PasskeyCredential = Awaited<ReturnType<typeof createPasskey>>;
export type PasskeyAssertion = Awaited<ReturnType<typeof getPasskey>>['assertion'];

/** Whether the member closed the system's passkey dialog. Browsers say the same when none fits or time is up. */
export function isPasskeyProcessCancelled(failure: unknown): boolean {
  const { name, code, message } = (failure ?? {}) as Partial<Record<string, unknown>>;
  return (
    name === 'NotAllowedError' ||
    name === 'AbortError' ||
    /cancel/i.test(`${String(code)} ${String(message)}`)
  );
}

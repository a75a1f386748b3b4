import type { PasskeyRegisterOptions, PasskeySignInOptions } from 'quorvane-mendra-core';
import { create, get } from 'react-native-passkeys';
import { strings } from '@/resources/strings';
import { base64UrlToText, encodedOnce, toBase64Url } from './base64Url';

const { errors } = strings;

/** What the phones' codes mean for the member. Each has the password to fall back on. */
const words: [code: RegExp, text: string][] = [
  [/InvalidStateError/, errors.passkeyKnown],
  [/ERR_BIOMETRIC/, errors.passkeyNoLock],
  [/NoCredentials/, errors.passkeyNone],
];

/** The device has no passkey to give, or can't. */
class NoPasskey extends Error {}

/** Lets the system ask the member. Its own words are for whoever builds the app. */
async function ask<Passkey>(question: () => Promise<Passkey | null>): Promise<Passkey> {
  try {
    const passkey = await question();
    if (passkey) return passkey;
  } catch (cause) {
    if (isPasskeyProcessCancelled(cause)) throw cause;
    const { name, code, message } = cause as Error & { code?: string };
    const said = [name, code, message].join(' ');
    const [, text = errors.passkeyUnusable] = words.find(([known]) => known.test(said)) ?? [];
    throw new NoPasskey(text, { cause });
  }
  throw new NoPasskey(errors.passkeyUnusable);
}

/** Lets the member make a passkey. What comes back is for the server to verify. */
export async function createPasskey({ user, ...options }: PasskeyRegisterOptions) {
  const request = {
    ...options,
    user: { ...user, id: encodedOnce(user.id) },
    challenge: toBase64Url(options.challenge),
  };
  return ask(() => create(request));
}

/** Lets the member sign in with a passkey. `account` is whose it is, as far as it says so itself. */
export async function getPasskey(options: PasskeySignInOptions) {
  const request = { ...options, challenge: toBase64Url(options.challenge) };
  const assertion = await ask(() => get(request));
  const { userHandle } = assertion.response;
  return { assertion, account: userHandle ? base64UrlToText(toBase64Url(userHandle)) : '' };
}

export type PasskeyCredential = Awaited<ReturnType<typeof createPasskey>>;
export type PasskeyAssertion = Awaited<ReturnType<typeof getPasskey>>['assertion'];

/** Whether no passkey came of it, for whatever reason. */
export const isWithoutPasskey = (failure: unknown): boolean =>
  failure instanceof NoPasskey || isPasskeyProcessCancelled(failure);

/** Whether the member closed the system's passkey dialog. Browsers say the same when none fits or time is up. */
export function isPasskeyProcessCancelled(failure: unknown): boolean {
  const { name, code, message } = (failure ?? {}) as Partial<Record<string, unknown>>;
  return (
    name === 'NotAllowedError' ||
    name === 'AbortError' ||
    /cancel/i.test(`${String(code)} ${String(message)}`)
  );
}

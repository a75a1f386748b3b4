import type { PasskeyRegisterOptions, PasskeySignInOptions } from 'quorvane-mendra-core';
import { create, get } from 'react-native-passkeys';
import { strings } from '@/resources/strings';
import { base64UrlToText, ensureBase64Url, toBase64Url } from './base64Url';

const { errors } = strings;

/** Our messages for the errors of phones and browsers. Each one suggests the password instead. */
const errorMessages: [code: RegExp, text: string][] = [
  [/InvalidStateError/, errors.passkeyExists],
  [/ERR_BIOMETRIC/, errors.passkeyNoLock],
  [/NoCredentials/, errors.passkeyNone],
];

/** The device has no matching passkey, or can't use it. */
class PasskeyError extends Error {}

/** Opens one of the system's passkey dialogs. Replaces its error messages, which are written for developers. */
async function openDialog<Passkey>(open: () => Promise<Passkey | null>): Promise<Passkey> {
  try {
    const passkey = await open();
    if (passkey) return passkey;
  } catch (cause) {
    if (isPasskeyProcessCancelled(cause)) throw cause;
    const { name, code, message } = cause as Error & { code?: string };
    const details = [name, code, message].join(' ');
    const [, text = errors.passkeyUnusable] =
      errorMessages.find(([pattern]) => pattern.test(details)) ?? [];
    throw new PasskeyError(text, { cause });
  }
  throw new PasskeyError(errors.passkeyUnusable);
}

/** Lets the member create a passkey. The server must verify the result. */
export async function createPasskey({ user, ...options }: PasskeyRegisterOptions) {
  const request = {
    ...options,
    user: { ...user, id: ensureBase64Url(user.id) },
    challenge: toBase64Url(options.challenge),
  };
  return openDialog(() => create(request));
}

/** Lets the member sign in with a passkey. `account` is the user ID stored in it, or empty. */
export async function getPasskey(options: PasskeySignInOptions) {
  const request = { ...options, challenge: toBase64Url(options.challenge) };
  const assertion = await openDialog(() => get(request));
  const { userHandle } = assertion.response;
  return { assertion, account: userHandle ? base64UrlToText(toBase64Url(userHandle)) : '' };
}

export type PasskeyCredential = Awaited<ReturnType<typeof createPasskey>>;
export type PasskeyAssertion = Awaited<ReturnType<typeof getPasskey>>['assertion'];

/** Whether the error comes from the passkey dialog: it failed, or the member cancelled it. */
export const isPasskeyError = (failure: unknown): boolean =>
  failure instanceof PasskeyError || isPasskeyProcessCancelled(failure);

/** Whether the member closed the system's passkey dialog. Browsers report a missing passkey or a timeout the same way. */
export function isPasskeyProcessCancelled(failure: unknown): boolean {
  const { name, code, message } = (failure ?? {}) as Partial<Record<string, unknown>>;
  return (
    name === 'NotAllowedError' ||
    name === 'AbortError' ||
    /cancel/i.test(`${String(code)} ${String(message)}`)
  );
}

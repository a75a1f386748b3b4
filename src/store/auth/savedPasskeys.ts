import { normalEmail } from '@/lib/texts';
import { deviceStore } from '@/platform/stores/deviceStore';

/** An account that has a passkey on this device. */
export interface SavedPasskey {
  passkeyId: string;
  emailAddress: string;
}

const KEY = 'saved-passkeys';

async function read(): Promise<SavedPasskey[] | undefined> {
  const text = await deviceStore.getItem(KEY);
  return text ? (JSON.parse(text) as SavedPasskey[]) : undefined;
}

export async function storePasskeyInSavedList(email: string, passkeyId: string): Promise<void> {
  const passkeys = (await read()) ?? [];
  if (!passkeys.some((saved) => saved.passkeyId === passkeyId)) {
    passkeys.push({ passkeyId, emailAddress: normalEmail(email) });
  }
  await deviceStore.setItem(KEY, JSON.stringify(passkeys));
}

export async function getSavedPasskeyHolders(): Promise<string[] | undefined> {
  return (await read())?.map(({ emailAddress }) => emailAddress);
}

export async function getSavedEmailForPasskeyId(passkeyId: string): Promise<string | null> {
  const saved = (await read())?.find((passkey) => passkey.passkeyId === passkeyId);
  return saved?.emailAddress ?? null;
}

async function keepOnly(isKept: (saved: SavedPasskey) => boolean): Promise<void> {
  const passkeys = await read();
  if (passkeys) await deviceStore.setItem(KEY, JSON.stringify(passkeys.filter(isKept)));
}

export const removePasskeyFromSavedList = (id: string): Promise<void> =>
  keepOnly(({ passkeyId }) => passkeyId !== id);

/** For an account that is no more. */
export const forgetPasskeysOf = (email: string): Promise<void> =>
  keepOnly(({ emailAddress }) => emailAddress !== normalEmail(email));

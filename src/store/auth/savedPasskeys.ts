import { normalizeEmail } from '@/lib/texts';
import { deviceStore } from '@/platform/stores/deviceStore';

/** An account that has a passkey on this device. */
export interface SavedPasskey {
  passkeyId: string;
  emailAddress: string;
}

const KEY = 'saved-passkeys';

async function readPasskeys(): Promise<SavedPasskey[] | undefined> {
  const json = await deviceStore.getItem(KEY);
  return json ? (JSON.parse(json) as SavedPasskey[]) : undefined;
}

export async function storePasskeyInSavedList(email: string, passkeyId: string): Promise<void> {
  const passkeys = (await readPasskeys()) ?? [];
  if (!passkeys.some((saved) => saved.passkeyId === passkeyId)) {
    passkeys.push({ passkeyId, emailAddress: normalizeEmail(email) });
  }
  await deviceStore.setItem(KEY, JSON.stringify(passkeys));
}

/** Returns the email addresses of the accounts that have a passkey on this device, or undefined if none was ever saved. */
export async function getSavedPasskeyHolders(): Promise<string[] | undefined> {
  return (await readPasskeys())?.map(({ emailAddress }) => emailAddress);
}

export async function getSavedEmailForPasskeyId(passkeyId: string): Promise<string | null> {
  const saved = (await readPasskeys())?.find((passkey) => passkey.passkeyId === passkeyId);
  return saved?.emailAddress ?? null;
}

async function filterPasskeys(shouldKeep: (saved: SavedPasskey) => boolean): Promise<void> {
  const passkeys = await readPasskeys();
  if (passkeys) await deviceStore.setItem(KEY, JSON.stringify(passkeys.filter(shouldKeep)));
}

export const removePasskeyFromSavedList = (id: string): Promise<void> =>
  filterPasskeys(({ passkeyId }) => passkeyId !== id);

/** Removes the passkeys of a deleted account. */
export const removePasskeysOfAccount = (email: string): Promise<void> =>
  filterPasskeys(({ emailAddress }) => emailAddress !== normalizeEmail(email));

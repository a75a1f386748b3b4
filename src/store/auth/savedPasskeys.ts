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
    passkeys.push({ passkeyId, emailAddress: email.trim().toLowerCase() });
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

export async function removePasskeyFromSavedList(passkeyId: string): Promise<void> {
  const passkeys = await read();
  if (!passkeys) return;
  const others = passkeys.filter((saved) => saved.passkeyId !== passkeyId);
  await deviceStore.setItem(KEY, JSON.stringify(others));
}

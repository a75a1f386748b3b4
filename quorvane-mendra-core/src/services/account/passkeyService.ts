import { corePost } from '../../request';

export interface PasskeyEntry {
  credentialId: string;
  /** Operating system on which the passkey was created. */
  osName: string;
  created: string;
}

export async function getPasskeys(appName: string): Promise<PasskeyEntry[]> {
  return corePost('/shared/getPasskeys', undefined, appName);
}

/** Returns the remaining passkeys. */
export async function deletePasskey(
  credentialId: string,
  appName: string,
): Promise<PasskeyEntry[]> {
  return corePost('/shared/deletePasskey', { credentialId }, appName);
}

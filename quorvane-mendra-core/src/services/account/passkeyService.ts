import { corePost } from '../../request';

export interface PasskeyEntry {
  credentialId: string;
  /** The system on which it was made. */
  osName: string;
  created: string;
}

export async function getPasskeys(appName: string): Promise<PasskeyEntry[]> {
  return corePost('/shared/getPasskeys', undefined, appName);
}

/** Answers the passkeys that remain. */
export async function deletePasskey(
  credentialId: string,
  appName: string,
): Promise<PasskeyEntry[]> {
  return corePost('/shared/deletePasskey', { credentialId }, appName);
}

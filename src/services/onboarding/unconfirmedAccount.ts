import { normalizeEmail } from '@/lib/texts';
import { member } from '@/services/session/appStore';
import type { ProfileEdits } from '@/store';

/** An account whose creation was requested, but not confirmed. If the response was lost, the account may exist. */
type UnconfirmedAccount = {
  email: string;
  displayName?: string;
  /** Whether its second factor is a passkey. Otherwise, it is a phone number. */
  withPasskey: boolean;
  /** Answers that were changed after the request. */
  changes: ProfileEdits;
};

let pending: UnconfirmedAccount | undefined;

/** Returns the unconfirmed account of the user in the store, compared by email address. */
export const getUnconfirmedAccount = (): UnconfirmedAccount | undefined =>
  pending && normalizeEmail(pending.email) === normalizeEmail(member().email) ? pending : undefined;

export function setUnconfirmedAccount(withPasskey: boolean): void {
  const { email, displayName } = member();
  pending = { email, displayName, withPasskey, changes: {} };
}

export function clearUnconfirmedAccount(): void {
  pending = undefined;
}

/** Stores an answer that was changed after the request. Ignores it if somebody else is signing up now. */
export function updateUnconfirmedAccount(answer: ProfileEdits): void {
  const account = getUnconfirmedAccount();
  if (account) Object.assign(account.changes, answer);
}

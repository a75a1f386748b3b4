import { normalizeEmail } from '@/lib/texts';
import { member } from '@/services/session/appStore';
import type { ProfileEdits } from '@/store';

/** An account whose creation was requested, but without a response so far. It may exist. */
type RequestedAccount = {
  email: string;
  displayName?: string;
  /** Whether its second factor is a passkey. Otherwise, it is a phone number. */
  withPasskey: boolean;
  /** Answers that were changed after the request. */
  changes: ProfileEdits;
};

let requestedAccount: RequestedAccount | undefined;

/** Returns the requested account of the user in the store, compared by email address. */
export const getRequestedAccount = (): RequestedAccount | undefined =>
  requestedAccount && normalizeEmail(requestedAccount.email) === normalizeEmail(member().email)
    ? requestedAccount
    : undefined;

export function setRequestedAccount(withPasskey: boolean): void {
  const { email, displayName } = member();
  requestedAccount = { email, displayName, withPasskey, changes: {} };
}

/** After a refusal, pass the request before that one, if there was any: the account may exist because of it. */
export function clearRequestedAccount(previousRequest?: RequestedAccount): void {
  requestedAccount = previousRequest;
}

/** Stores an answer that was changed after the request. Does nothing if another person is signing up now. */
export function updateRequestedAccount(answer: ProfileEdits): void {
  const account = getRequestedAccount();
  if (account) Object.assign(account.changes, answer);
}

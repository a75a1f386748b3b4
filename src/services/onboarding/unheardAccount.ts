import { normalEmail } from '@/lib/texts';
import { member } from '@/services/session/appStore';
import type { ProfileEdits } from '@/store';

/** An account that was asked for without an answer: it may be there, with what was told until then. */
type UnheardAccount = {
  email: string;
  displayName?: string;
  /** Its second factor. Else that is a phone. */
  withPasskey: boolean;
  /** What has been answered since. */
  changes: ProfileEdits;
};

let asked: UnheardAccount | undefined;

/** The one that the person in the store has asked for. */
export const unheardAccount = (): UnheardAccount | undefined =>
  asked && normalEmail(asked.email) === normalEmail(member().email) ? asked : undefined;

export function expectAccount(withPasskey: boolean): void {
  const { email, displayName } = member();
  asked = { email, displayName, withPasskey, changes: {} };
}

export function forgetUnheardAccount(): void {
  asked = undefined;
}

/** Whoever goes back in the sign-up may change what the account has already. Somebody else may sign up after them. */
export function noteChange(answer: ProfileEdits): void {
  const account = unheardAccount();
  if (account) Object.assign(account.changes, answer);
}

import { getUnexpired } from '../../sandbox';
import type { Call } from '../../service/endpoints';
import type { Member } from '../../world/types';
import { memberByEmail, normalizeEmail } from '../account/signIn';

const lifetimeMs = 10 * 60 * 1000;

/**
 * Marks that a web member's password was right. The web front end gets no token before the second factor, so until then
 * the member is identified by email address.
 */
export function markPasswordChecked({ sandbox }: Call, { emailAddress }: Member): void {
  sandbox.pending.passwordChecked.set(emailAddress, { expires: Date.now() + lifetimeMs });
}

export function getPasswordCheckedMember({
  sandbox,
  world,
  body,
  header,
}: Call): Member | undefined {
  const emailAddress = normalizeEmail(body.text('emailAddress'));
  const isPending =
    !header('authorization') && getUnexpired(sandbox.pending.passwordChecked, emailAddress);
  return isPending ? memberByEmail(world, emailAddress) : undefined;
}

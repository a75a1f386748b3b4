import { getUnexpired } from '../../sandbox';
import type { Call } from '../../service/endpoints';
import type { Member } from '../../world/types';
import { memberByEmail, normalizeEmail } from '../account/signIn';

const lifetimeMs = 10 * 60 * 1000;

/**
 * Remembers that a member entered the right password in the web front end. The front end gets no token before the second
 * factor, so its requests identify the member only by email address.
 */
export function markPasswordChecked({ sandbox }: Call, { emailAddress }: Member): void {
  sandbox.pending.passwordChecked.set(emailAddress, { expires: Date.now() + lifetimeMs });
}

/** Returns the member who entered the right password in the web front end, but no second factor yet. */
export function getPasswordCheckedWebMember({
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

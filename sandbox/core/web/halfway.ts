import { stillOpen } from '../../sandbox';
import type { Call } from '../../service/endpoints';
import type { Member } from '../../world/types';
import { memberByEmail, normalEmail } from '../account/signIn';

const lifetimeMs = 10 * 60 * 1000;

/**
 * Marks that a web member's password was right. The web front end gets no token before the second factor, so until then
 * the member is identified by email address.
 */
export function openHalfway({ sandbox }: Call, { emailAddress }: Member): void {
  sandbox.pending.halfway.set(emailAddress, { expires: Date.now() + lifetimeMs });
}

export function halfwayOnTheWeb({ sandbox, world, body, header }: Call): Member | undefined {
  const emailAddress = normalEmail(body.text('emailAddress'));
  const isPending = !header('authorization') && stillOpen(sandbox.pending.halfway, emailAddress);
  return isPending ? memberByEmail(world, emailAddress) : undefined;
}

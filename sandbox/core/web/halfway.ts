import { stillOpen } from '../../sandbox';
import type { Call } from '../../service/endpoints';
import type { Member } from '../../world/types';
import { memberByEmail, normalEmail } from '../account/signIn';

const lifetime = 10 * 60 * 1000;

/** The web front end holds no token before the second factor: its members are known by their address until then. */
export function openHalfway({ sandbox }: Call, { emailAddress }: Member): void {
  sandbox.pending.halfway.set(emailAddress, { expires: Date.now() + lifetime });
}

export function halfwayOnTheWeb({ sandbox, world, body, header }: Call): Member | undefined {
  const address = normalEmail(body.text('emailAddress'));
  const isOpen = !header('authorization') && stillOpen(sandbox.pending.halfway, address);
  return isOpen ? memberByEmail(world, address) : undefined;
}

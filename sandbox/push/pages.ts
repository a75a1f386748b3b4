import type { World } from '../world/types';

export interface Push {
  title?: string;
  message?: string;
  /** What the app finds out from where the push leads. */
  data: Record<string, unknown>;
  /** Tapped, not only shown. */
  opened?: boolean;
}

type Listener = (push: Push) => void;

/**
 * The browser builds that can be reached now. A page makes up a push token of its own, listens at /push/<token>, and
 * registers the token as a phone does: with the device that it tells the core service of.
 */
export class PushPages {
  private readonly listeners = new Map<string, Listener>();
  /** Tapped while the page was closed: the tap opens the app, which then hears of it. */
  private readonly waiting = new Map<string, Push>();

  open(token: string, listener: Listener): void {
    this.listeners.set(token, listener);
    const push = this.waiting.get(token);
    this.waiting.delete(token);
    if (push) listener(push);
  }

  /** A page that was opened again meanwhile has another listener, which stays. */
  close(token: string, listener: Listener): void {
    if (this.listeners.get(token) === listener) this.listeners.delete(token);
  }

  /** Sends to all devices of a member and says how many get it. */
  send({ members }: World, memberId: string, push: Push): number {
    const devices = Object.values(members[memberId]?.devices ?? {});
    return this.sendTo(
      devices.map(({ pushToken }) => pushToken),
      push,
    );
  }

  /** Sends to these pages alone. */
  sendTo(tokens: Iterable<string | null>, push: Push): number {
    return [...tokens].filter((token) => token && this.deliver(token, push)).length;
  }

  /** For what another member has done. Who has switched such pushes off gets none. */
  announce(world: World, memberId: string, push: Push): void {
    const { pushEnabledForUserInitiatedActions: isWanted } =
      world.members[memberId]?.settings ?? {};
    if (isWanted) this.send(world, memberId, push);
  }

  private deliver(token: string, push: Push): boolean {
    const tell = this.listeners.get(token);
    if (tell) tell(push);
    else if (push.opened) this.waiting.set(token, push);
    return Boolean(tell ?? push.opened);
  }
}

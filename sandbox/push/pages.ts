import type { World } from '../world/types';

export interface Push {
  title?: string;
  message?: string;
  /** Determines which screen the app opens when the push is tapped. */
  data: Record<string, unknown>;
  /** Whether the push was tapped, not only shown. */
  opened?: boolean;
}

type Listener = (push: Push) => void;

/**
 * Delivers pushes to the browser build, to each page that is currently open. A page creates its own push token, listens at
 * /push/<token> and registers the token like a phone does, with its device record at the core service.
 */
export class PushPages {
  private readonly listeners = new Map<string, Listener>();
  /** Pushes that were tapped while the page was closed. The page gets them as soon as it opens. */
  private readonly tappedPushes = new Map<string, Push>();

  connect(token: string, listener: Listener): void {
    this.listeners.set(token, listener);
    const push = this.tappedPushes.get(token);
    this.tappedPushes.delete(token);
    if (push) listener(push);
  }

  /** Does nothing if the page has been reopened since and has registered a new listener. */
  disconnect(token: string, listener: Listener): void {
    if (this.listeners.get(token) === listener) this.listeners.delete(token);
  }

  /** Sends a push to all devices of a member. Returns how many received it, or will when their page opens. */
  send({ members }: World, memberId: string, push: Push): number {
    const devices = Object.values(members[memberId]?.devices ?? {});
    return this.sendTo(
      devices.map(({ pushToken }) => pushToken),
      push,
    );
  }

  /** Sends a push to these tokens only. Returns how many pages received it, or will when they open. */
  sendTo(tokens: Iterable<string | null>, push: Push): number {
    return [...tokens].filter((token) => token && this.deliver(token, push)).length;
  }

  /** Sends a push about another member's action, unless the recipient has switched such pushes off. */
  sendUserInitiated(world: World, memberId: string, push: Push): void {
    const { pushEnabledForUserInitiatedActions: isEnabled } =
      world.members[memberId]?.settings ?? {};
    if (isEnabled) this.send(world, memberId, push);
  }

  private deliver(token: string, push: Push): boolean {
    const listener = this.listeners.get(token);
    if (listener) listener(push);
    else if (push.opened) this.tappedPushes.set(token, push);
    return Boolean(listener ?? push.opened);
  }
}

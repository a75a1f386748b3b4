import type { AdItem } from '../homeItems';

interface SlotsState {
  /** Without the member's consent there are none. */
  areAllowed: boolean;
  /** Those that have been on screen, by their items: a post above moves them. Only they ask for an ad. */
  seen: readonly AdItem[];
}

/** The places for ads in the home list. */
export class AdSlots {
  private state: SlotsState = { areAllowed: false, seen: [] };
  private readonly listeners = new Set<() => void>();

  getState = (): SlotsState => this.state;

  subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  allow = (): void => this.update({ ...this.state, areAllowed: true });

  /** Told of all that are on screen. */
  see(slots: readonly AdItem[]): void {
    const { seen } = this.state;
    const fresh = slots.filter((slot) => !seen.includes(slot));
    if (fresh.length > 0) this.update({ ...this.state, seen: [...seen, ...fresh] });
  }

  private update(next: SlotsState): void {
    this.state = next;
    for (const listener of this.listeners) listener();
  }
}

import { observable } from '@/platform/observable';
import type { AdItem } from '../homeItems';

interface SlotsState {
  /** Without the member's consent there are none. */
  areAllowed: boolean;
  /** Those that have been on screen, by their items: a post above moves them. Only they ask for an ad. */
  seen: readonly AdItem[];
}

/** The places for ads in the home list. */
export class AdSlots {
  readonly state = observable<SlotsState>({ areAllowed: false, seen: [] });

  allow = (): void => this.state.set({ ...this.state.get(), areAllowed: true });

  /** Told of all that are on screen. */
  see(slots: readonly AdItem[]): void {
    const { seen, areAllowed } = this.state.get();
    const fresh = slots.filter((slot) => !seen.includes(slot));
    if (fresh.length > 0) this.state.set({ areAllowed, seen: [...seen, ...fresh] });
  }
}

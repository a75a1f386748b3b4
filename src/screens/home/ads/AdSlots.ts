import { observable } from '@/platform/observable';
import type { AdItem } from '../homeItems';

interface SlotsState {
  /** False until the member has consented to ads. */
  areAllowed: boolean;
  /** Ads whose slot has been on screen: only these are requested. Stored as items, because new posts change the indexes. */
  viewedItems: readonly AdItem[];
}

/** State of all ad slots in the home feed. */
export class AdSlots {
  readonly state = observable<SlotsState>({ areAllowed: false, viewedItems: [] });

  allow = (): void => this.state.set({ ...this.state.get(), areAllowed: true });

  /** Call this with all ads that are on screen. */
  markAsViewed(visibleItems: readonly AdItem[]): void {
    const { viewedItems, areAllowed } = this.state.get();
    const newItems = visibleItems.filter((item) => !viewedItems.includes(item));
    if (newItems.length > 0)
      this.state.set({ areAllowed, viewedItems: [...viewedItems, ...newItems] });
  }
}

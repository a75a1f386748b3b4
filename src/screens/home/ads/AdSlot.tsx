import { FeedAd } from './FeedAd';
import { useObservable } from '@/platform/observable';
import { useMember } from '@/store';
import type { AdItem } from '../homeItems';
import { openFromHome } from '../openFromHome';
import type { AdSlots } from './AdSlots';

type Props = { item: AdItem; slots: AdSlots };

/** Ad between the posts of the home feed. It is requested once its slot has been on screen. */
export function AdSlot({ item, slots }: Props) {
  const { areAllowed, viewedItems } = useObservable(slots.state);
  const user = useMember('auth', 'diseaseTypeCode', 'severity');
  if (!areAllowed) return null;
  return (
    <FeedAd
      activity={item}
      user={user}
      show={viewedItems.includes(item)}
      isVisible={viewedItems.at(-1) === item} // the ad that came on screen last
      onShowAdPolicies={openFromHome.adPolicies}
    />
  );
}

import { FeedAd } from './FeedAd';
import { useObservable } from '@/platform/observable';
import { useMember } from '@/store';
import type { AdItem } from '../homeItems';
import { openFromHome } from '../openFromHome';
import type { AdSlots } from './AdSlots';

type Props = { item: AdItem; slots: AdSlots };

/** An ad between the posts. It is asked for when its place has been on screen. */
export function AdSlot({ item, slots }: Props) {
  const { areAllowed, seen } = useObservable(slots.state);
  const user = useMember('auth', 'diseaseTypeCode', 'severity');
  if (!areAllowed) return null;
  return (
    <FeedAd
      activity={item}
      user={user}
      show={seen.includes(item)}
      isVisible={seen.at(-1) === item}
      onShowAdPolicies={openFromHome.adPolicies}
    />
  );
}

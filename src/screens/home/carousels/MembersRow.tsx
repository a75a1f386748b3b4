import { FeedMembersCarousel } from '@/components/members/FeedMembersCarousel';
import type { MemberCard } from '@/components/members/FeedMembersCarouselItem';
import { useAppSelector } from '@/store';
import type { MembersItem } from '../homeItems';
import { useHomeStyles } from '../homeStyles';
import type { createMemberPicks } from './createMemberPicks';

type Props = {
  item: MembersItem;
  membersFor: ReturnType<typeof createMemberPicks>;
  onPress: (member: MemberCard) => void;
};

/** A few members whom this one may like to know. */
export function MembersRow({ item, membersFor, onPress }: Props) {
  const styles = useHomeStyles();
  const members = useAppSelector(({ community }) => community.feedMembersList);
  return (
    <FeedMembersCarousel
      members={membersFor(item.id ?? '', members)}
      onPress={onPress}
      style={styles.carousel}
    />
  );
}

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

/** Carousel of members whom this member may like to meet. */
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

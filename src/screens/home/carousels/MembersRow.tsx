/*
 * Takes this carousel's members from the shared picker, drops blocked and hidden ones, and passes
 * the rest to the carousel component.
 */
import { FeedMembersCarousel } from '@/components/members/FeedMembersCarousel';
import type { MemberCard } from '@/components/members/FeedMembersCarouselItem';
import { useModerationLists } from '@/components/posts/useModerationLists';
import { isBlockedOrHidden } from '@/services/members/isBlocked';
import { useAppSelector } from '@/store';
import type { MembersItem } from '../homeItems';
import { useHomeStyles } from '../homeStyles';
import type { createMemberPicker } from './createMemberPicker';

type Props = {
  item: MembersItem;
  pickMembers: ReturnType<typeof createMemberPicker>;
  onPress: (member: MemberCard) => void;
};

/** Carousel of other members whom the signed-in member may like to meet. */
export function MembersRow({ item, pickMembers, onPress }: Props) {
  const styles = useHomeStyles();
  const members = useAppSelector(({ community }) => community.feedMembersList);
  // The filter runs on each render, after picking. A member blocked later disappears at once,
  // while the stored pick stays as it is and nobody fills the gap: two blocked out of ten leave
  // eight.
  const moderationLists = useModerationLists();
  return (
    <FeedMembersCarousel
      members={pickMembers(item.id ?? '', members).filter(
        ({ oauthId }) => !isBlockedOrHidden(oauthId, moderationLists),
      )}
      onPress={onPress}
      style={styles.carousel}
    />
  );
}

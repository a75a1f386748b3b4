/*
 * Connects a list of post hits to ResultList. Hits pass through useVisibleItems first, and each
 * remaining one becomes a card whose presses go to openFromSearch.
 */
import { isReadOnly } from '@/lib/groupRules';
import { constants } from '@/resources/constants';
import { useVisibleItems } from '@/services/posts/useVisibleItems';
import type { HitList } from '@/services/search/HitList';
import type { PostResult } from '@/services/search/hits';
import { useAppSelector } from '@/store';
import { openFromSearch } from '../openFromSearch';
import { ResultList } from './ResultList';
import { SearchActivityCard } from './SearchActivityCard';
import { useHits } from './useHits';

const { FEED_DIVIDER_HEIGHT } = constants;

function PostRow({ post }: { post: PostResult }) {
  // Selects just a boolean, so a change in the store renders this row again only if the answer for
  // its group changes.
  const isArchived = useAppSelector(({ community }) => isReadOnly(community.groups, post.feedId));
  return (
    <SearchActivityCard
      activity={post}
      isReadOnly={isArchived}
      dividerHeight={FEED_DIVIDER_HEIGHT}
      onPressThread={openFromSearch.thread}
      onPressAvatar={openFromSearch.authorSheet}
      onPressMention={openFromSearch.mention}
      onPressLink={openFromSearch.link}
    />
  );
}

const renderRow = ({ item }: { item: PostResult }) => <PostRow post={item} />;

interface Props {
  list: HitList<PostResult>;
  onRetry: () => void;
}

/** Search results for posts in the member's groups. */
export function SearchGroupsList({ list, onRetry }: Props) {
  const results = useHits(list);
  // Can be empty although hits were loaded; ResultList then loads the next page if there is one.
  const rows = useVisibleItems(results.hits);
  return <ResultList {...{ list, results, rows, onRetry }} renderItem={renderRow} />;
}

/*
 * Converts post hits, drops those that cannot be shown, and draws the rest as cards in a section
 * that links to the groups segment. The remaining props go to each card unchanged.
 */
import { Pressable } from 'react-native';
import { isReadOnly } from '@/lib/groupRules';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import {
  SearchActivityCard,
  type SearchActivityCardProps,
} from '@/screens/search/results/SearchActivityCard';
import { isBlocked } from '@/services/members/isBlocked';
import { toPostResult, type ForumPostSearchHit, type PostResult } from '@/services/search/hits';
import type { GroupRecord, UserState } from '@/store';
import { ResultsSection } from './ResultsSection';

/**
 * The omitted props are the ones worked out here for each post, so a caller cannot set them for
 * the whole list.
 */
interface Props extends Omit<SearchActivityCardProps, 'activity' | 'onPressGroup' | 'isReadOnly'> {
  hits: readonly ForumPostSearchHit[];
  user: UserState;
  groups: readonly GroupRecord[];
  /**
   * Gets the whole post, both from a press on the row and from the card's own group handler.
   */
  onPressGroup?: (post: PostResult) => void;
  /** Switches to another segment of the search. */
  handleIndexChange: (segment: number) => void;
}

/** The first posts of the search results. */
export function AllResultsGroupsList({
  hits,
  user,
  groups,
  onPressGroup,
  handleIndexChange,
  ...card
}: Props) {
  if (hits.length === 0) return null;
  // The order matters: conversion can yield undefined, which must be gone before the next filter
  // reads `actor`.
  const posts = hits
    .map(toPostResult)
    .filter((post) => post !== undefined)
    .filter(({ actor }) => !isBlocked(actor?.id, user));
  return (
    <ResultsSection
      title={strings.search.groupPosts}
      segment={strings.search.groups}
      onPressAll={() => handleIndexChange(constants.SEARCH_GROUPS_INDEX)}
    >
      {posts.map((post) => (
        <Pressable key={post.id} accessible={false} onPress={() => onPressGroup?.(post)}>
          <SearchActivityCard
            {...card}
            activity={post}
            isReadOnly={isReadOnly(groups, post.feedId)}
            onPressGroup={onPressGroup && (() => onPressGroup(post))}
          />
        </Pressable>
      ))}
    </ResultsSection>
  );
}

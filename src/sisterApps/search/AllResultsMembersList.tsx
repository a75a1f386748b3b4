/*
 * Converts member hits, filters them for the current user and lists them in a section that links
 * to the members segment. Each row has an error boundary of its own, so a member that fails to
 * render does not take the other results down.
 */
import { ErrorBoundary } from '@/components/states/ErrorBoundary';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { SearchProfileItem } from '@/screens/search/members/SearchProfileItem';
import {
  isMemberShown,
  toMemberResult,
  type MemberResult,
  type MemberSearchHit,
} from '@/services/search/hits';
import type { UserState } from '@/store';
import { ResultsSection } from './ResultsSection';

interface Props {
  hits: readonly MemberSearchHit[];
  /**
   * Used twice: its auth part for the conversion, and the whole state to decide who is shown.
   */
  user: UserState;
  onPressMember?: (member: MemberResult) => void;
  /** Switches to another segment of the search. */
  handleIndexChange: (segment: number) => void;
}

/** The first members of the search results. */
export function AllResultsMembersList({ hits, user, onPressMember, handleIndexChange }: Props) {
  // Checked before conversion, so an empty search leaves no heading behind.
  if (hits.length === 0) return null;
  return (
    <ResultsSection
      title={strings.search.members}
      segment={strings.search.members}
      onPressAll={() => handleIndexChange(constants.SEARCH_MEMBERS_INDEX)}
    >
      {hits
        .map((hit) => toMemberResult(hit, user.auth))
        .filter((member) => isMemberShown(member, user))
        .map((member) => (
          <ErrorBoundary key={member.objectID} place="search" row={member}>
            <SearchProfileItem user={member} openUserProfile={onPressMember} />
          </ErrorBoundary>
        ))}
    </ResultsSection>
  );
}

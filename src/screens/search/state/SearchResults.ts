import { QVConfig } from '@/config/QVConfig';
import { constants } from '@/resources/constants';
import { getVisibleItems } from '@/services/posts/visibleItems';
import { cachePosts, OLDEST_TIMESTAMP } from '@/services/posts/postCache';
import { refetchPosts } from '@/services/posts/refetchPosts';
import { HitList } from '@/services/search/HitList';
import {
  toDiscoverResult,
  isMemberShown,
  toMemberResult,
  toPostResult,
  type DiscoverResult,
  type DiscoverSearchHit,
  type ForumPostSearchHit,
  type MemberResult,
  type MemberSearchHit,
  type PostResult,
  type QuerySuggestionHit,
} from '@/services/search/hits';
import { openSearchService, type SearchPage } from '@/services/search/searchService';
import { actions, member } from '@/services/session/appStore';
import { codeClause, getFilterParameters, type MemberFilters } from '../filters/memberFilters';
import { createScrollCount } from '../members/scrollCount';
import type { VisibleContent, SearchInputState } from './SearchInput';

const { SEARCH_MEMBERS_INDEX } = constants;
const ellipsis = '...';
const commonSettings = { hitsPerPage: 20, maxValuesPerFacet: 500, snippetEllipsisText: ellipsis };
/** Of equally relevant hits, podcasts come first. */
const PODCASTS_FIRST = 'type:podcast';

/** Converts the hits of a page to rows. Hits for which `toRow` returns undefined are left out. */
async function withRows<Hit, Row>(
  pagePromise: Promise<SearchPage<Hit>>,
  toRow: (hit: Hit) => Row | undefined,
): Promise<SearchPage<Row>> {
  const page = await pagePromise;
  return { ...page, hits: page.hits.map(toRow).filter((row) => row !== undefined) };
}

/** Filter for posts in these groups. Empty without ids, so that it matches all posts. */
const groupFilter = (groupIds: readonly string[]) => codeClause('feedId', groupIds);

/** Fetches the ids of the member's groups, for a search that starts before the store has them. */
async function fetchGroupIds(): Promise<string[]> {
  const groups = await actions().fetchGroups();
  return groups.map(({ id }) => id);
}

interface SearchParams extends Pick<SearchInputState, 'segment' | 'query'> {
  content: VisibleContent;
  filters: MemberFilters;
  /** Empty until the groups are loaded. */
  groupIds: readonly string[];
  /** Posts of this group come first. */
  groupFeedId?: string;
}

/** The results of the search page: one list for each search index. */
export class SearchResults {
  private readonly service = openSearchService();

  readonly suggestions = new HitList<QuerySuggestionHit>({ fetchPage: this.service.fetchPage });

  readonly forums = new HitList<PostResult>({
    fetchPage: async (query, page) => {
      const filters = query.filters ?? groupFilter(await fetchGroupIds());
      const response = await withRows(
        this.service.fetchPage<ForumPostSearchHit>({ ...query, filters }, page),
        toPostResult,
      );
      cachePosts(response.hits, OLDEST_TIMESTAMP); // the index may lag behind, so newer cached posts stay
      void refetchPosts(response.hits.map(({ id }) => id)); // the URLs of their photos may have expired
      return response;
    },
    isVisible: (post) => getVisibleItems([post]).length > 0,
  });

  readonly members = new HitList<MemberResult>({
    fetchPage: (query, page) =>
      withRows(this.service.fetchPage<MemberSearchHit>(query, page), (hit) =>
        toMemberResult(hit, member().auth),
      ),
    isVisible: (hit) => isMemberShown(hit, member()),
  });

  readonly discover = new HitList<DiscoverResult>({
    fetchPage: (query, page) =>
      withRows(this.service.fetchPage<DiscoverSearchHit>(query, page), (hit) =>
        toDiscoverResult(hit, member()),
      ),
  });

  readonly memberScrollCount = createScrollCount(() => this.members.state.get().total);

  /** Updates the lists that the page needs. Their queries are sent in one request. */
  update({ segment, query, content, filters, groupIds, groupFeedId }: SearchParams): void {
    const { suggestions, forums, members, discover } = this;
    if (content === 'suggestions') {
      suggestions.search({ indexName: QVConfig.get('algolia.querySuggestionsIndex'), query });
      for (const list of [forums, members, discover]) list.clear();
      this.memberScrollCount.reset();
      return;
    }
    suggestions.clear();
    // The members segment shows members even without a query.
    if (query || segment === SEARCH_MEMBERS_INDEX) {
      members.search({
        indexName: QVConfig.get('algolia.membersIndex'),
        query,
        ...commonSettings,
        ...getFilterParameters(filters, member()),
      });
    }
    if (!query) {
      for (const list of [forums, discover]) list.clear();
      return;
    }
    forums.search({
      indexName: QVConfig.get('algolia.groupsIndex'),
      query,
      ...commonSettings,
      ...(groupIds.length > 0 && { filters: groupFilter(groupIds) }),
      ...(groupFeedId && { optionalFilters: codeClause('feedId', [groupFeedId]) }),
    });
    discover.search({
      indexName: QVConfig.get('algolia.discoverIndex'),
      query,
      ...commonSettings,
      optionalFilters: PODCASTS_FIRST,
    });
  }

  /** Clears the response cache, so that the next search sends a request. */
  readonly clearCache = (): void => this.service.clearCache();

  readonly retry = (): void => {
    this.clearCache();
    for (const list of [this.suggestions, this.forums, this.members, this.discover]) list.retry();
  };

  /** Clears all lists. Pending responses are ignored. */
  readonly clear = (): void => {
    for (const list of [this.suggestions, this.forums, this.members, this.discover]) list.clear();
  };
}

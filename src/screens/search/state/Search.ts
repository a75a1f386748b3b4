import { QVConfig } from '@/config/QVConfig';
import { constants } from '@/resources/constants';
import { inSight } from '@/services/posts/inSight';
import { takeInPosts, WHEN_WRITTEN } from '@/services/posts/posts';
import { HitList } from '@/services/search/HitList';
import {
  discoverItemOf,
  isMemberShown,
  memberOf,
  postOf,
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
import { codeClause, filterSettings, type MemberFilters } from '../filters/memberFilters';
import { createScrollCount } from '../members/scrollCount';
import type { Content, SearchInputState } from './Wanted';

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

/** Members search in their own groups. This loads them if the store doesn't have them yet. */
async function fetchGroupIds(): Promise<string[]> {
  const groups = await actions().fetchGroups();
  return groups.map(({ id }) => id);
}

interface SearchParams extends Pick<SearchInputState, 'segment' | 'query'> {
  content: Content;
  filters: MemberFilters;
  /** Empty until the groups are loaded. */
  groupIds: readonly string[];
  /** Posts of this group come first. */
  groupFeedId?: string;
}

/** The results of the search page: one list for each search index. */
export class Search {
  private readonly service = openSearchService();

  readonly suggestions = new HitList<QuerySuggestionHit>({ ask: this.service.ask });

  readonly forums = new HitList<PostResult>({
    ask: async (query, page) => {
      const filters = query.filters ?? groupFilter(await fetchGroupIds());
      const response = await withRows(
        this.service.ask<ForumPostSearchHit>({ ...query, filters }, page),
        postOf,
      );
      takeInPosts(response.hits, WHEN_WRITTEN);
      return response;
    },
    isRow: (post) => inSight([post]).length > 0,
  });

  readonly members = new HitList<MemberResult>({
    ask: (query, page) =>
      withRows(this.service.ask<MemberSearchHit>(query, page), (hit) =>
        memberOf(hit, member().auth),
      ),
    isRow: (hit) => isMemberShown(hit, member()),
  });

  readonly discover = new HitList<DiscoverResult>({
    ask: (query, page) =>
      withRows(this.service.ask<DiscoverSearchHit>(query, page), (hit) =>
        discoverItemOf(hit, member()),
      ),
  });

  readonly membersSeen = createScrollCount(() => this.members.state.get().total);

  /** Updates the lists that the page needs. Their queries are sent in one request. */
  update({ segment, query, content, filters, groupIds, groupFeedId }: SearchParams): void {
    const { suggestions, forums, members, discover } = this;
    if (content === 'suggestions') {
      suggestions.search({ indexName: QVConfig.get('algolia.querySuggestionsIndex'), query });
      for (const list of [forums, members, discover]) list.clear();
      this.membersSeen.forget();
      return;
    }
    suggestions.clear();
    // The members segment shows members even without a query.
    if (query || segment === SEARCH_MEMBERS_INDEX) {
      members.search({
        indexName: QVConfig.get('algolia.membersIndex'),
        query,
        ...commonSettings,
        ...filterSettings(filters, member()),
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
  readonly clearCache = (): void => this.service.forget();

  readonly retry = (): void => {
    this.clearCache();
    for (const list of [this.suggestions, this.forums, this.members, this.discover]) list.retry();
  };

  /** Clears all lists. Pending responses are ignored. */
  readonly clear = (): void => {
    for (const list of [this.suggestions, this.forums, this.members, this.discover]) list.clear();
  };
}

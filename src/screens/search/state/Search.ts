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
import type { Content, WantedState } from './Wanted';

const { SEARCH_MEMBERS_INDEX } = constants;
const ellipsis = '...';
const settings = { hitsPerPage: 20, maxValuesPerFacet: 500, snippetEllipsisText: ellipsis };
/** Among equals these come first. */
const PODCASTS = 'type:podcast';

/** Turns each hit into what its row shows, once. */
async function pageOf<Hit, Row>(
  answer: Promise<SearchPage<Hit>>,
  rowOf: (hit: Hit) => Row | undefined,
): Promise<SearchPage<Row>> {
  const page = await answer;
  return { ...page, hits: page.hits.map(rowOf).filter((row) => row !== undefined) };
}

/** Lets posts of these groups pass; of all when there are none. */
const inGroups = (groupIds: readonly string[]) => codeClause('feedId', groupIds);

/** Members search their own groups. They may not have been read yet. */
async function readGroupIds(): Promise<string[]> {
  const groups = await actions().fetchGroups();
  return groups.map(({ id }) => id);
}

interface Look extends Pick<WantedState, 'segment' | 'query'> {
  content: Content;
  filters: MemberFilters;
  /** Empty while they aren't known. */
  groupIds: readonly string[];
  /** The group whose posts come first. */
  groupFeedId?: string;
}

/** What the search page has found, index by index. */
export class Search {
  private readonly service = openSearchService();

  readonly suggestions = new HitList<QuerySuggestionHit>({ ask: this.service.ask });

  readonly forums = new HitList<PostResult>({
    ask: async (query, page) => {
      const filters = query.filters ?? inGroups(await readGroupIds());
      const answer = await pageOf(
        this.service.ask<ForumPostSearchHit>({ ...query, filters }, page),
        postOf,
      );
      takeInPosts(answer.hits, WHEN_WRITTEN);
      return answer;
    },
    isRow: (post) => inSight([post]).length > 0,
  });

  readonly members = new HitList<MemberResult>({
    ask: (query, page) =>
      pageOf(this.service.ask<MemberSearchHit>(query, page), (hit) => memberOf(hit, member().auth)),
    isRow: (found) => isMemberShown(found, member()),
  });

  readonly discover = new HitList<DiscoverResult>({
    ask: (query, page) =>
      pageOf(this.service.ask<DiscoverSearchHit>(query, page), (hit) =>
        discoverItemOf(hit, member()),
      ),
  });

  readonly membersSeen = createScrollCount(() => this.members.state.get().total);

  /** Searches what the page is about to show. All at once is one request. */
  update({ segment, query, content, filters, groupIds, groupFeedId }: Look): void {
    const { suggestions, forums, members, discover } = this;
    if (content === 'suggestions') {
      suggestions.search({ indexName: QVConfig.get('algolia.querySuggestionsIndex'), query });
      for (const list of [forums, members, discover]) list.clear();
      this.membersSeen.forget();
      return;
    }
    suggestions.clear();
    // Who looks for members gets to see some before typing anything.
    if (query || segment === SEARCH_MEMBERS_INDEX) {
      members.search({
        indexName: QVConfig.get('algolia.membersIndex'),
        query,
        ...settings,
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
      ...settings,
      ...(groupIds.length > 0 && { filters: inGroups(groupIds) }),
      ...(groupFeedId && { optionalFilters: codeClause('feedId', [groupFeedId]) }),
    });
    discover.search({
      indexName: QVConfig.get('algolia.discoverIndex'),
      query,
      ...settings,
      optionalFilters: PODCASTS,
    });
  }

  /** What comes next is asked of the service, even if it was asked before. */
  readonly forget = (): void => this.service.forget();

  readonly retry = (): void => {
    this.forget();
    for (const list of [this.suggestions, this.forums, this.members, this.discover]) list.retry();
  };

  /** What is still on its way comes too late. */
  readonly close = (): void => {
    for (const list of [this.suggestions, this.forums, this.members, this.discover]) list.clear();
  };
}

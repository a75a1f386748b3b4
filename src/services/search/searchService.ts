import { getSearchClient } from 'quorvane-mendra-core';
import { QVConfig } from '@/config/QVConfig';
import { withTimeout } from '@/platform/withTimeout';
import { highlightMarks } from './marks';

/** Query for one index. */
export interface IndexQuery {
  indexName: string;
  query: string;
  hitsPerPage?: number;
  maxValuesPerFacet?: number;
  snippetEllipsisText?: string;
  /** Only hits that match these filters are returned. */
  filters?: string;
  /** Hits that match these filters come first. */
  optionalFilters?: string;
  /** Latitude and longitude, for example "43.07,-89.38". */
  aroundLatLng?: string;
  /** In meters. */
  aroundRadius?: number;
}

export interface SearchPage<Hit> {
  hits: Hit[];
  /** Number of hits on all pages. */
  nbHits: number;
  nbPages: number;
}

export interface SearchService {
  /** Fetches one page of one index. Calls at the same time are combined into one request. */
  fetchPage: <Hit>(query: IndexQuery, page: number) => Promise<SearchPage<Hit>>;
  /** Clears the SDK's cache, so that the next search sends a request. */
  clearCache: () => void;
}

interface PendingQuery {
  request: IndexQuery & { page: number };
  resolve: (page: SearchPage<never>) => void;
  reject: (failure: unknown) => void;
}

type Client = Awaited<ReturnType<typeof getSearchClient>>;

/** In milliseconds. After a timeout, the SDK tries the next host. Long enough for slow connections. */
const timeouts = { connect: 5000, read: 10_000, write: 10_000 };
/** After this time, the search fails. */
const REQUEST_TIMEOUT_MS = 20_000;

/** If `addresses.search` isn't set, the SDK chooses the hosts. */
function openClient(): Promise<Client> {
  const [, protocol, url] =
    /^(https?):\/\/(.+)$/.exec(QVConfig.get('addresses.search') ?? '') ?? [];
  return getSearchClient(QVConfig.get('algolia.appId'), QVConfig.get('algolia.apiKey'), {
    timeouts,
    ...(url && { hosts: [{ url, accept: 'readWrite', protocol: protocol as 'http' | 'https' }] }),
  });
}

/** Creates the search service for one search screen. The SDK starts to load immediately, while the member types. */
export function openSearchService(): SearchService {
  let clientPromise: Promise<Client> | undefined;
  const getClient = (): Promise<Client> =>
    (clientPromise ??= openClient().catch((failure: unknown) => {
      clientPromise = undefined;
      throw failure;
    }));
  getClient().catch(() => {}); // the first query retries
  let clearingCache: Promise<unknown> | undefined;
  let pendingQueries: PendingQuery[] = [];

  async function search(requests: PendingQuery['request'][]): Promise<SearchPage<never>[]> {
    const client = await getClient();
    await clearingCache;
    const { results } = await client.searchForHits<never>({
      requests: requests.map((request) => ({ ...highlightMarks.settings, ...request })),
    });
    return results.map(({ hits, nbHits = 0, nbPages = 0 }) => ({ hits, nbHits, nbPages }));
  }

  async function sendQueries(): Promise<void> {
    const queries = pendingQueries;
    pendingQueries = [];
    try {
      const pages = await withTimeout(
        search(queries.map(({ request }) => request)),
        REQUEST_TIMEOUT_MS,
      );
      queries.forEach(({ resolve, reject }, index) => {
        const page = pages[index];
        if (page) resolve(page);
        else reject(new Error('The search service left out an answer'));
      });
    } catch (failure) {
      for (const { reject } of queries) reject(failure);
    }
  }

  return {
    fetchPage: (query, page) =>
      new Promise((resolve, reject) => {
        if (pendingQueries.length === 0) queueMicrotask(() => void sendQueries());
        pendingQueries.push({ request: { ...query, page }, resolve, reject });
      }),
    clearCache() {
      clearingCache = clientPromise?.then((client) => client.clearCache()).catch(() => {});
    },
  };
}

import { getSearchClient } from 'quorvane-mendra-core';
import { QVConfig } from '@/config/QVConfig';
import { withinTime } from '@/platform/withinTime';
import { marks } from './marks';

/** What one index is asked for. */
export interface IndexQuery {
  indexName: string;
  query: string;
  hitsPerPage?: number;
  maxValuesPerFacet?: number;
  snippetEllipsisText?: string;
  /** Only what passes. */
  filters?: string;
  /** What passes comes first. */
  optionalFilters?: string;
  /** "43.07,-89.38" */
  aroundLatLng?: string;
  /** Metres. */
  aroundRadius?: number;
}

export interface SearchPage<Hit> {
  hits: Hit[];
  /** Of all pages. */
  nbHits: number;
  nbPages: number;
}

export interface SearchService {
  /** One page of one index. What is asked for in the same moment goes out as one request. */
  ask: <Hit>(query: IndexQuery, page: number) => Promise<SearchPage<Hit>>;
  /** The kit answers a search that it knows from memory. After this it asks again. */
  forget: () => void;
}

interface Question {
  request: IndexQuery & { page: number };
  answer: (page: SearchPage<never>) => void;
  fail: (failure: unknown) => void;
}

type Client = Awaited<ReturnType<typeof getSearchClient>>;

/** Until the kit takes the next host. A phone may have a slow line. */
const timeouts = { connect: 5000, read: 10_000, write: 10_000 };
/** Until the member is told that it failed. */
const PATIENCE = 20_000;

function openClient(): Promise<Client> {
  const [, protocol, url] =
    /^(https?):\/\/(.+)$/.exec(QVConfig.get('addresses.search') ?? '') ?? [];
  return getSearchClient(QVConfig.get('algolia.appId'), QVConfig.get('algolia.apiKey'), {
    timeouts,
    ...(url && { hosts: [{ url, accept: 'readWrite', protocol: protocol as 'http' | 'https' }] }),
  });
}

/** The search service, for as long as one search page is open. The kit loads while the member begins to write. */
export function openSearchService(): SearchService {
  let opening: Promise<Client> | undefined;
  const open = (): Promise<Client> =>
    (opening ??= openClient().catch((failure: unknown) => {
      opening = undefined;
      throw failure;
    }));
  open().catch(() => {}); // the first question tries again
  let forgetting: Promise<unknown> | undefined;
  let questions: Question[] = [];

  async function search(requests: Question['request'][]): Promise<SearchPage<never>[]> {
    const client = await open();
    await forgetting;
    const { results } = await client.searchForHits<never>({
      requests: requests.map((request) => ({ ...marks.settings, ...request })),
    });
    return results.map(({ hits, nbHits = 0, nbPages = 0 }) => ({ hits, nbHits, nbPages }));
  }

  async function send(): Promise<void> {
    const asked = questions;
    questions = [];
    try {
      const pages = await withinTime(search(asked.map(({ request }) => request)), PATIENCE);
      asked.forEach(({ answer, fail }, place) => {
        const page = pages[place];
        if (page) answer(page);
        else fail(new Error('The search service left out an answer'));
      });
    } catch (failure) {
      for (const { fail } of asked) fail(failure);
    }
  }

  return {
    ask: (query, page) =>
      new Promise((answer, fail) => {
        if (questions.length === 0) queueMicrotask(() => void send());
        questions.push({ request: { ...query, page }, answer, fail });
      }),
    forget() {
      forgetting = opening?.then((client) => client.clearCache()).catch(() => {});
    },
  };
}

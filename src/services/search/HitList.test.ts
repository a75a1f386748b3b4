/*
 * Drives a `HitList` whose page requests stay open until the test answers them, so that responses
 * can arrive late, out of order or not at all. Each call of `fetchPage` adds an entry to
 * `requests`, and the tests address these entries by their order. Both the list and the requests
 * are new for each test.
 */
import { HitList } from './HitList';
import type { IndexQuery, SearchPage } from './searchService';

type Row = { objectID: string };
interface TestRequest {
  query: string;
  page: number;
  respond: (ids: string[], nbPages?: number) => Promise<void>;
  fail: () => Promise<void>;
}

let requests: TestRequest[];
let list: HitList<Row>;
/**
 * A timer callback runs after the pending promise callbacks. By then the list has processed the
 * response and, if needed, requested the next page.
 */
const flushPromises = () => new Promise<void>((resolve) => setTimeout(resolve, 0));

beforeEach(() => {
  requests = [];
  list = new HitList<Row>({
    isVisible: ({ objectID }) => !objectID.startsWith('blocked'),
    fetchPage: ({ query }: IndexQuery, page) =>
      new Promise<SearchPage<Row>>((resolve, reject) => {
        requests.push({
          query,
          page,
          respond(ids, nbPages = 1) {
            const hits = ids.map((objectID) => ({ objectID }));
            // The total follows from the page count: 14 pages give 280 hits.
            resolve({ hits, nbHits: 20 * nbPages, nbPages });
            return flushPromises();
          },
          fail() {
            reject(new Error('offline'));
            return flushPromises();
          },
        });
      }),
  });
});

const search = (query: string) => list.search({ indexName: 'posts', query });
const getShown = () => {
  const { status, hits } = list.state.get();
  return [status, hits.map(({ objectID }) => objectID).join(' ')];
};

test('keeps the old hits until the response, and ignores responses to earlier queries', async () => {
  search('hair');
  await requests[0]?.respond(['a', 'b']);
  search('soup');
  search('cake');
  // The same query again sends nothing, so there are three requests for four searches.
  search('cake');
  expect(requests.map(({ query }) => query)).toEqual(['hair', 'soup', 'cake']);
  expect(getShown()).toEqual(['searching', 'a b']);
  await requests[1]?.respond(['soup']);
  expect(getShown()).toEqual(['searching', 'a b']);
  await requests[2]?.respond(['cake']);
  expect(getShown()).toEqual(['ready', 'cake']);
});

test('removes the old hits when a request fails, and can retry', async () => {
  search('hair');
  await requests[0]?.respond(['a']);
  search('soup');
  await requests[1]?.fail();
  // The first page of the new query failed, so the hits of 'hair' must not remain as if they
  // belonged to 'soup'.
  expect(getShown()).toEqual(['failed', '']);
  list.retry();
  await requests[2]?.respond(['soup']);
  expect(getShown()).toEqual(['ready', 'soup']);
});

test('skips pages without visible hits', async () => {
  search('hair');
  // Pages 0 to 11 contain only blocked hits. Each response must lead to the next request without
  // another call from here.
  for (let page = 0; page < 12; page++) {
    expect(getShown()[0]).toBe('searching');
    await requests[page]?.respond([`blocked${page}`], 14);
  }
  await requests[12]?.respond(['a'], 14);
  // Page 12 is the 13th of 14, so there is one more.
  expect(list.state.get()).toMatchObject({ status: 'ready', hasMore: true, total: 280 });
  expect(requests.map(({ page }) => page)).toEqual([...Array(13).keys()]);
});

test('keeps the loaded pages when the next one fails, and adds no hit twice', async () => {
  search('hair');
  await requests[0]?.respond(['a', 'b'], 2);
  void list.loadMore();
  // A second call during loading must not send a request of its own, otherwise the final count
  // would exceed three.
  void list.loadMore();
  await requests[1]?.fail();
  expect(getShown()).toEqual(['failed', 'a b']);
  list.retry();
  // 'b' was already on the first page and is dropped by its `objectID`.
  await requests[2]?.respond(['b', 'c'], 2);
  expect(getShown()).toEqual(['ready', 'a b c']);
  await list.loadMore();
  expect(requests).toHaveLength(3);
});

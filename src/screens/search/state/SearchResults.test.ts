/*
 * Runs SearchResults against the test app's server and checks which indexes it requests and how
 * its lists end up. One signed-in app serves all tests, while each test gets new lists that are
 * cleared afterwards. A test changes the search through update, waits until a list is no longer
 * searching, then compares its status and hits, or the calls that the server recorded.
 */
import { QVConfig } from '@/config/QVConfig';
import { setAppStore } from '@/services/session/appStore';
import { startTestApp, type TestApp } from '@/store/testApp';
import { noFilters } from '../filters/memberFilters';
import { SearchResults } from './SearchResults';

let app: TestApp;
let url: string;
let search: SearchResults;
beforeAll(async () => {
  for (const level of ['log', 'warn', 'error', 'debug'] as const)
    jest.spyOn(console, level).mockImplementation();
  app = await startTestApp();
  setAppStore(app.store);
  await app.signIn();
  url = QVConfig.get('coreServiceUrl').replace(/\/core$/, '');
  // Sends the search requests to the test server as well, where /control/calls can list them.
  const addresses = { ...QVConfig.config.addresses, search: `${url}/search` };
  QVConfig.config = { ...QVConfig.config, addresses };
});
afterAll(() => app.stop());
beforeEach(() => {
  search = new SearchResults();
});
afterEach(() => search.clear());

type SearchParams = Parameters<SearchResults['update']>[0];
const update = (change: Partial<SearchParams>) =>
  search.update({
    segment: 0,
    query: '',
    content: 'results',
    filters: noFilters,
    groupIds: [],
    ...change,
  });

async function waitForResults(list: 'forums' | 'members' | 'discover' | 'suggestions') {
  const { state } = search[list];
  // The idle and failed statuses also end the wait, so a test can expect them.
  while (state.get().status === 'searching')
    await new Promise((resolve) => setTimeout(resolve, 10));
  return [state.get().status, state.get().hits.length];
}
async function getRequestedIndexesSince(start: number): Promise<string[][]> {
  const calls: { at: number; body: { requests: { indexName: string }[] } }[] = await (
    await fetch(`${url}/control/calls?path=/search`)
  ).json();
  // Leaves out calls recorded before start, since the tests share one server. Each remaining call
  // gives one array, with an index name per query it carried.
  return calls
    .filter(({ at }) => at >= start)
    .map(({ body }) => body.requests.map(({ indexName }) => indexName));
}

test('requests only members without a query, and all segments in one request with a query', async () => {
  const start = Date.now();
  update({ content: 'hint' });
  expect(await waitForResults('forums')).toEqual(['idle', 0]);
  update({ segment: 1 });
  expect(await waitForResults('members')).toEqual(['ready', 20]);
  // The given group ids become the forums filter, so that list needn't load the groups first and
  // its query can go out with the other two.
  update({ segment: 1, query: 'soup', groupIds: ['kitchen-table'] });
  expect((await waitForResults('forums'))[0]).toBe('ready');
  // Just the segment changes: the three queries stay the same, and the calls expected below
  // contain no request for this step.
  update({ segment: 2, query: 'soup', groupIds: ['kitchen-table'] });
  update({ query: 'soup', content: 'suggestions' });
  expect(await waitForResults('suggestions')).toEqual(['ready', 1]);
  expect(await getRequestedIndexesSince(start)).toEqual([
    ['vdr_users'],
    ['vdr_users', 'vdr_social', 'vdr_discover'],
    ['vdr_queries'],
  ]);
});

test('loads missing groups before it searches posts, and fails if they can’t be loaded', async () => {
  await app.mockResponseOnce('/core/native/getForums', { status: 500 });
  // Without group ids, forums loads the groups before it searches. That fails here, while discover
  // doesn't depend on them.
  update({ query: 'soup' });
  expect(await waitForResults('forums')).toEqual(['failed', 0]);
  expect((await waitForResults('discover'))[0]).toBe('ready');
  // The mocked failure applied once, so the groups load this time and forums gets its hits.
  search.retry();
  const [status, count = 0] = await waitForResults('forums');
  expect(status).toBe('ready');
  expect(count).toBeGreaterThan(0);
});

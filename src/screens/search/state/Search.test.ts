/*
 * Runs Search against a local test app and checks both the resulting states and the requests that
 * arrived at its server. look describes what the member sees, settled waits for one of the lists,
 * and askedSince reads back which indexes were queried. The app is shared by the tests, while each
 * test gets its own Search, closed afterwards.
 */
import { QVConfig } from '@/config/QVConfig';
import { setAppStore } from '@/services/session/appStore';
import { startTestApp, type TestApp } from '@/store/testApp';
import { noFilters } from '../filters/memberFilters';
import { Search } from './Search';

let app: TestApp;
let url: string;
let search: Search;
beforeAll(async () => {
  for (const level of ['log', 'warn', 'error', 'debug'] as const)
    jest.spyOn(console, level).mockImplementation();
  app = await startTestApp();
  setAppStore(app.store);
  await app.signIn();
  url = QVConfig.get('coreServiceUrl').replace(/\/core$/, '');
  // Replaces the search address alone and keeps the others.
  const addresses = { ...QVConfig.config.addresses, search: `${url}/search` };
  QVConfig.config = { ...QVConfig.config, addresses };
});
afterAll(() => app.stop());
beforeEach(() => {
  search = new Search();
});
afterEach(() => search.close());

type Look = Parameters<Search['update']>[0];
/**
 * Starts from the defaults each time, not from the previous look: a call without query clears it.
 */
const look = (change: Partial<Look>) =>
  search.update({
    segment: 0,
    query: '',
    content: 'results',
    filters: noFilters,
    groupIds: [],
    ...change,
  });

async function settled(list: 'forums' | 'members' | 'discover' | 'suggestions') {
  const { state } = search[list];
  // Checks every 10 ms. An 'idle' list returns at once, with no hits.
  while (state.get().status === 'searching') await new Promise((done) => setTimeout(done, 10));
  return [state.get().status, state.get().hits.length];
}
/**
 * Filters by time, because the server is shared and may hold calls of earlier tests. Each inner
 * array lists the indexes queried by one request.
 */
async function askedSince(start: number): Promise<string[][]> {
  const calls: { at: number; body: { requests: { indexName: string }[] } }[] = await (
    await fetch(`${url}/control/calls?path=/search`)
  ).json();
  return calls
    .filter(({ at }) => at >= start)
    .map(({ body }) => body.requests.map(({ indexName }) => indexName));
}

// Five looks lead to three requests. The hint asks nothing, the members segment asks for members
// even without a query, and "soup" asks for all three indexes together. Changing to segment 2 with
// the same query and groups reuses those results, and suggestions have an index of their own.
test('nothing is asked without a query but the members, and all segments at once with one', async () => {
  const start = Date.now();
  look({ content: 'hint' });
  expect(await settled('forums')).toEqual(['idle', 0]);
  look({ segment: 1 });
  expect(await settled('members')).toEqual(['ready', 20]);
  look({ segment: 1, query: 'soup', groupIds: ['kitchen-table'] });
  expect((await settled('forums'))[0]).toBe('ready');
  look({ segment: 2, query: 'soup', groupIds: ['kitchen-table'] });
  look({ query: 'soup', content: 'suggestions' });
  expect(await settled('suggestions')).toEqual(['ready', 1]);
  expect(await askedSince(start)).toEqual([
    ['vdr_users'],
    ['vdr_users', 'vdr_social', 'vdr_discover'],
    ['vdr_queries'],
  ]);
});

test('groups that aren’t known yet are read first; without them the search has failed', async () => {
  // Only one answer fails, so the retry below can read the groups. The default look has no group
  // IDs, which is why they must be read first.
  await app.answerOnce('/core/native/getForums', { status: 500 });
  look({ query: 'soup' });
  expect(await settled('forums')).toEqual(['failed', 0]);
  // The failure stays with the forums: Discover doesn't need the groups.
  expect((await settled('discover'))[0]).toBe('ready');
  search.retry();
  const [status, count = 0] = await settled('forums');
  expect(status).toBe('ready');
  expect(count).toBeGreaterThan(0);
});

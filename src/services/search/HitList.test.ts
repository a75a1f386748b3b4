import { HitList } from './HitList';
import type { IndexQuery, SearchPage } from './searchService';

type Row = { objectID: string };
interface Asked {
  query: string;
  page: number;
  answer: (ids: string[], nbPages?: number) => Promise<void>;
  fail: () => Promise<void>;
}

let asked: Asked[];
let list: HitList<Row>;
const settle = () => new Promise<void>((done) => setTimeout(done, 0));

beforeEach(() => {
  asked = [];
  list = new HitList<Row>({
    isRow: ({ objectID }) => !objectID.startsWith('blocked'),
    ask: ({ query }: IndexQuery, page) =>
      new Promise<SearchPage<Row>>((resolve, reject) => {
        asked.push({
          query,
          page,
          answer(ids, nbPages = 1) {
            const hits = ids.map((objectID) => ({ objectID }));
            resolve({ hits, nbHits: 20 * nbPages, nbPages });
            return settle();
          },
          fail() {
            reject(new Error('offline'));
            return settle();
          },
        });
      }),
  });
});

const search = (query: string) => list.search({ indexName: 'posts', query });
const shown = () => {
  const { status, hits } = list.state.get();
  return [status, hits.map(({ objectID }) => objectID).join(' ')];
};

test('what was found stays until the answer comes; an answer to the former question never does', async () => {
  search('hair');
  await asked[0]?.answer(['a', 'b']);
  search('soup');
  search('cake');
  search('cake');
  expect(asked.map(({ query }) => query)).toEqual(['hair', 'soup', 'cake']);
  expect(shown()).toEqual(['searching', 'a b']);
  await asked[1]?.answer(['soup']);
  expect(shown()).toEqual(['searching', 'a b']);
  await asked[2]?.answer(['cake']);
  expect(shown()).toEqual(['ready', 'cake']);
});

test('after a failure nothing is left of another question, and it can be asked again', async () => {
  search('hair');
  await asked[0]?.answer(['a']);
  search('soup');
  await asked[1]?.fail();
  expect(shown()).toEqual(['failed', '']);
  list.retry();
  await asked[2]?.answer(['soup']);
  expect(shown()).toEqual(['ready', 'soup']);
});

test('pages with nothing to see are read past, however many they are', async () => {
  search('hair');
  for (let page = 0; page < 12; page++) {
    expect(shown()[0]).toBe('searching');
    await asked[page]?.answer([`blocked${page}`], 14);
  }
  await asked[12]?.answer(['a'], 14);
  expect(list.state.get()).toMatchObject({ status: 'ready', hasMore: true, total: 280 });
  expect(asked.map(({ page }) => page)).toEqual([...Array(13).keys()]);
});

test('a page that fails costs none of those before, and a row that moved on to it comes once', async () => {
  search('hair');
  await asked[0]?.answer(['a', 'b'], 2);
  void list.more();
  void list.more();
  await asked[1]?.fail();
  expect(shown()).toEqual(['failed', 'a b']);
  list.retry();
  await asked[2]?.answer(['b', 'c'], 2);
  expect(shown()).toEqual(['ready', 'a b c']);
  await list.more();
  expect(asked).toHaveLength(3);
});

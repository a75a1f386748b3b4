/*
 * Tests the search from end to end: the app's own search client sends requests over HTTP to a
 * sandbox that is started for each test. The `search` helper hides the setup of the client and
 * returns one result. Several tests also change the data directly through `started.sandbox` and
 * search again, which shows that changes are found at once. The last test uses the same server to
 * check geocoding.
 */
import { getSearchClient } from 'quorvane-mendra-core';
import { startSandbox } from '../server';
import { suggestions } from './suggestions';

/**
 * Assigned before each test, so read it only inside tests and helpers, not while the tests are
 * being declared.
 */
let started: Awaited<ReturnType<typeof startSandbox>>;
beforeEach(async () => {
  started = await startSandbox();
});
afterEach(() => started.stop());

/**
 * Lists only the fields that the tests read. Optional ones are missing in some indexes or for some
 * members.
 */
interface Hit {
  objectID: string;
  object?: string;
  age?: number;
  yearDiagnosed?: number;
  medicationCodeList?: string[];
  _highlightResult: Record<string, { value: string; matchLevel: string }>;
  _snippetResult: Record<string, { value: string; matchLevel: string }>;
}

/**
 * Asks for 100 hits because the default of 20 could cut off records that a test compares. `params`
 * comes last, so a test can override this. The protocol is removed from the URL as it is passed
 * separately.
 */
async function search(indexName: string, query: string, params: object = {}) {
  const hosts = [
    {
      url: `${started.url.replace('http://', '')}/search`,
      accept: 'readWrite' as const,
      protocol: 'http' as const,
    },
  ];
  const client = await getSearchClient('SANDBOX', 'sandbox', { hosts });
  const { results } = await client.searchForHits<Hit>({
    requests: [{ indexName, query, hitsPerPage: 100, ...params }],
  });
  const [result] = results;
  // Narrows the type, since the first element of the array may be undefined.
  if (!result) throw new Error('No result');
  return result;
}
const idsOf = ({ hits }: { hits: Hit[] }) => hits.map(({ objectID }) => objectID);
const group = { id: 'kitchen-table', name: 'The kitchen table' };

test('finds a post as soon as it is written or edited, until it is deleted', async () => {
  const { feeds } = started.sandbox;
  const { id } = feeds.addPost({ by: 'ann', text: 'Marzipan élan', group });
  // Accents and the order of the words do not matter. The post contains the words `marzipan` and
  // `elan`; `elan` matches exactly, and `marz` may be a mere beginning because it is the last word
  // of the query.
  expect(idsOf(await search('vdr_social', 'elan marz'))).toEqual([id]);
  expect(idsOf(await search('vdr_social', 'marz elan', { filters: 'feedId:other' }))).toEqual([]);
  feeds.editPostText(id, 'Nougat');
  expect(idsOf(await search('vdr_social', 'marzipan'))).toEqual([]);
  expect(idsOf(await search('vdr_social', 'nougat'))).toEqual([id]);
  feeds.deleteActivity(id);
  expect(idsOf(await search('vdr_social', 'nougat'))).toEqual([]);
});

test('lists posts of a preferred group first, then the newest', async () => {
  const addPost = (groupId: string, at: string) =>
    started.sandbox.feeds.addPost({
      by: 'ann',
      text: 'Marzipan',
      group: { ...group, id: groupId },
      at,
    }).id;
  // Both posts have the same text and so the same rank. Without a preference, the time decides.
  // The optional filter then gives the older post the key 0 and the newer one 1, which comes
  // before time. Unlike `filters`, it removes nothing: both posts are still returned.
  const newer = addPost('work-and-money', '2024-01-01T00:00:00.000');
  const older = addPost('kitchen-table', '2023-01-01T00:00:00.000');
  expect(idsOf(await search('vdr_social', 'marzipan'))).toEqual([newer, older]);
  const optionalFilters = 'feedId:kitchen-table';
  expect(idsOf(await search('vdr_social', 'marzipan', { optionalFilters }))).toEqual([
    older,
    newer,
  ]);
});

test('suggests only queries that have results', async () => {
  // An empty query matches all records, so this also demands that each suggestion fits a post in
  // the initial data, in the order of the list. A new suggestion without such a post makes the
  // test fail.
  expect(idsOf(await search('vdr_queries', ''))).toEqual(suggestions);
  const { hits: suggested } = await search('vdr_queries', 'hair');
  expect(suggested[0]?._highlightResult.query).toEqual({
    value: '<em>hair</em>',
    matchLevel: 'full',
  });
});

// Pairs each filter with a plain function that must select the same members. The defaults of 0
// mirror the rule that a missing number does not match. The last case joins both notations for
// numbers by OR, which is allowed because they are of the same kind.
test.each<[filters: string, passes: (member: Hit) => boolean]>([
  ['(age: 30 TO 46)', ({ age = 0 }) => age >= 30 && age <= 46],
  [
    '(age: 30 TO 200) AND (medicationCodeList:vdr-tamoxifen OR medicationCodeList:"vdr-letrozole")',
    ({ age = 0, medicationCodeList = [] }) =>
      age >= 30 &&
      ['vdr-tamoxifen', 'vdr-letrozole'].some((code) => medicationCodeList.includes(code)),
  ],
  ['notDiagnosedYet:true', ({ yearDiagnosed }) => !yearDiagnosed],
  [
    'yearDiagnosed = 2020 OR yearDiagnosed:2021 TO 2022',
    ({ yearDiagnosed = 0 }) => yearDiagnosed >= 2020 && yearDiagnosed <= 2022,
  ],
])('filters members by %s', async (filters, passes) => {
  // The unfiltered result serves as the reference, so the filter must also keep the order. The two
  // limits at the end ensure that each case both keeps and removes someone; otherwise a filter
  // without effect could pass.
  const { hits: everybody } = await search('vdr_users', '');
  const { hits, nbHits } = await search('vdr_users', '', { filters });
  expect(hits).toEqual(everybody.filter(passes));
  expect(nbHits).toBeGreaterThan(0);
  expect(nbHits).toBeLessThan(everybody.length);
});

// Each text breaks a different rule: a missing value, an open bracket, two conditions without AND,
// and a number joined to a flag by OR.
test.each(['age:', '(age: 1 TO 2', 'a:b c:d', 'age: 1 TO 2 OR notDiagnosedYet:true'])(
  'rejects the filter "%s"',
  async (filters) => {
    const refused = { name: 'ApiError', status: 400 };
    await expect(search('vdr_users', '', { filters })).rejects.toMatchObject(refused);
  },
);

test('rejects queries of more than 512 bytes', async () => {
  // `é` takes two bytes in UTF-8. 256 of them make 512 bytes, which is just allowed and finds
  // nobody; 257 make 514 and are refused.
  expect(idsOf(await search('vdr_users', 'é'.repeat(256)))).toEqual([]);
  await expect(search('vdr_users', 'é'.repeat(257))).rejects.toMatchObject({ status: 400 });
});

test('finds members by their public profile, but not by private data', async () => {
  const [ann] = (await search('vdr_users', 'hinge')).hits;
  expect(ann).toMatchObject({
    objectID: 'ann',
    displayName: 'Ann',
    age: 52,
    _highlightResult: { state: { value: 'VT', matchLevel: 'none' } },
  });
  expect(ann?._highlightResult).not.toHaveProperty('age'); // only texts are highlighted
  // The match is close to the end of a long text, so the snippet has an ellipsis at the start and
  // none at the end.
  expect(ann?._snippetResult.aboutMe?.value).toMatch(/^….*which <em>hinge<\/em> you need\.$/);
  expect(idsOf(await search('vdr_users', 'grown up'))).not.toContain('ann');
  // Searches the whole hit as text, so that a private key would also be noticed deep inside nested
  // objects.
  expect(JSON.stringify(ann)).not.toMatch(/ageOption|hasChildren|emailAddress|zipCode/);

  const { ann: member } = started.sandbox.world.members;
  const { town = '' } = member?.profile.place ?? {};
  // The town has to be found while the location is visible. Without this step, the check after
  // hiding it would pass even if towns could not be searched at all.
  expect(idsOf(await search('vdr_users', town))).toContain('ann');
  if (member) member.settings.showLocation = false;
  expect(idsOf(await search('vdr_users', town))).not.toContain('ann');
  // Hiding the location removes only that part of the record, while this setting removes the
  // member from the index, so even the public text is no longer found.
  if (member) member.settings.openToCommunity = false;
  expect(idsOf(await search('vdr_users', 'hinge'))).toEqual([]);
});

test('includes the hours in the length of an episode', async () => {
  const [episode] = (await search('vdr_discover', 'Night shift')).hits;
  expect(episode).toMatchObject({ type: 'podcast', title: 'Night shift', listeningTime: 4000 });
});

test('lists members around a position, nearest first', async () => {
  // The radius is in metres. Chicago is a little under 200 km from this position, inside the first
  // radius of 250 km. Burlington is well over 1,000 km away and appears only with 5,000 km.
  const searchWithin = (aroundRadius: number) =>
    search('vdr_users', '', { aroundLatLng: '43.07,-89.38', aroundRadius });
  const near = idsOf(await searchWithin(250_000));
  expect(near[0]).toBe('demo'); // of Madison
  expect(near).toContain('imani'); // of Chicago
  expect(near).not.toContain('ann'); // of Burlington
  expect(idsOf(await searchWithin(5_000_000))).toContain('ann');
});

// Covers lookups by position, zip code, town in any case and country. The empty lists stand for
// places that are unknown: they give no results instead of an error.
test.each([
  ['latlng=43.1,-89.4', ['Madison, WI 53703']],
  ['address=53703', ['Madison, WI 53703']],
  ['address=madison,%20WI', ['Madison, WI 53703']],
  ['address=Portland', ['Portland, ME 04101']],
  ['address=canada', ['Canada']],
  ['address=Atlantis', []],
  ['latlng=0,0', []],
])('geocodes %s', async (query, names) => {
  const { results } = await (await fetch(`${started.url}/geocode/json?${query}`)).json();
  const location = { lat: expect.any(Number), lng: expect.any(Number) };
  // `toMatchObject` also compares the length of arrays, so an empty list of names demands that
  // there are no results, and a surplus result makes the test fail.
  expect(results).toMatchObject(
    names.map((name) => ({ formatted_address: name, geometry: { location } })),
  );
});

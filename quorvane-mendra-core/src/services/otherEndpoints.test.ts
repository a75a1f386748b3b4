/*
 * Checks service functions through the requests they send and the values they resolve with.
 * `installTestPlatform` takes a function that answers each request and, as a second argument,
 * replacements for platform methods; the array it returns lists the requests in the order in which
 * they were sent. The ad and community list tests need no platform, because those functions only
 * turn arguments into a result. The hooks replace and restore `console.error` alone, so a test
 * that sets other shared state, such as the web store, has to reset it itself.
 */
import { setWebStore, type TokenData } from '../platform';
import { installTestPlatform } from '../platform/testPlatform';
import { createOrFilter, type Filter } from '../request';
import * as services from '.';

beforeEach(() => void jest.spyOn(console, 'error').mockImplementation(() => {}));
afterEach(() => void jest.restoreAllMocks());

/**
 * A response body can be read only once, so call this inside the request handler to get a new
 * `Response` for each request.
 */
const json = (body: unknown) => new Response(JSON.stringify(body));

test('createOrFilter ends the chain with null and does not change its argument', () => {
  const filters: Filter[] = ['a', 'b'].map((value) => ({ field: '_id', value, type: 'EQUAL' }));
  expect(createOrFilter(filters)).toEqual({
    leftFilter: filters[0],
    or: true,
    rightFilter: { leftFilter: filters[1], or: true, rightFilter: null },
  });
  // Fails if the chain is built by taking items off the caller's array.
  expect(filters).toHaveLength(2);
});

test('loads the code table entries that are enabled for the app', async () => {
  const sent = installTestPlatform(() => json({ items: [{ code: 'c', text: 't' }] }));
  await expect(services.getDiseaseTypeOptionsOneByApp('VDR')).resolves.toEqual([
    { code: 'c', text: 't' },
  ]);
  expect(sent[0]).toMatchObject({
    url: 'https://admin/diseseTypeOptionsOne/list',
    body: '{"filters":[{"field":"enabledInVdr","value":true,"type":"EQUAL"}]}',
  });
});

describe('profile photos', () => {
  const photo = { _id: 'i', url: 'https://files/i', uploadUrl: 'https://files/i?signed' };
  const data = new ArrayBuffer(1);

  test('are uploaded before they are added to the profile', async () => {
    const sent = installTestPlatform(() => json(photo));
    await services.uploadProfilePhotoById('vdr', 'u', data, 'image/png');
    // `toMatchObject` also compares the length of arrays, so these must be the only requests, in
    // this order. The file goes to `uploadUrl`, while the profile receives the whole photo record.
    expect(sent).toMatchObject([
      { url: 'https://core/web/getProfilePhotoUploadUrl', body: '{"contentType":"image/png"}' },
      { url: photo.uploadUrl, method: 'PUT', body: data },
      {
        url: 'https://core/admin/addProfilePhotoById',
        body: JSON.stringify({ userId: 'u', profilePhoto: photo }),
      },
    ]);
    // `toEqual` compares the complete headers, so any additional header on the upload fails the
    // test.
    expect(sent[1]?.headers).toEqual({ Accept: 'application/json', 'Content-Type': 'image/png' });
  });

  test('are not added to the profile if the upload fails', async () => {
    const sent = installTestPlatform(({ method }) =>
      method === 'PUT' ? new Response('no', { status: 403 }) : json(photo),
    );
    await expect(services.uploadMyProfilePhoto('vdr', data)).rejects.toThrow(
      'Failed to upload image - Status Code 403',
    );
    // The request for the upload address and the failed PUT. A third request would add a photo to
    // the profile that was never stored.
    expect(sent).toHaveLength(2);
  });
});

describe('session', () => {
  const later = Date.now() + 60_000;
  // With the origin `NATIVE` the expiration time of the access token decides, with `CORE` that of
  // the refresh token. The third row has only the refresh token's time and so counts as signed
  // out, although the same time is enough for `CORE` in the fourth. Without an origin, the access
  // token's time isn't enough.
  test.each<[TokenData, boolean]>([
    [{}, false],
    [{ tokenOrigin: 'NATIVE', refreshToken: 'r', accessTokenExpirationTime: later }, true],
    [{ tokenOrigin: 'NATIVE', refreshToken: 'r', refreshTokenExpirationTime: later }, false],
    [{ tokenOrigin: 'CORE', refreshToken: 'r', refreshTokenExpirationTime: later }, true],
    [{ refreshToken: 'r', accessTokenExpirationTime: later }, false],
  ])('isLoggedIn with the tokens %j: %p', async (tokenData, signedIn) => {
    installTestPlatform(undefined, { getCoreTokenData: async () => tokenData });
    await expect(services.isLoggedIn()).resolves.toBe(signedIn);
  });

  test('isLoggedIn loads the stored member data into the web store', async () => {
    const dispatch = jest.fn();
    setWebStore({
      dispatch,
      getCurrentState: () => ({ feedState: { pageSize: 25 } }),
      // Puts both arguments into the action, so that the one assertion on `dispatch` shows that
      // the stored user and the stored groups arrived here.
      loadRegisteredData: async ({ userId }, groups) => ({
        type: `${userId} in ${groups.length}`,
      }),
      logout: async () => undefined,
      loadFeed: async () => undefined,
    });
    installTestPlatform(undefined, {
      getCoreTokenData: async () => ({ accessTokenExpirationTime: later }),
      getUserData: async () => ({ userId: 'u' }),
      getChatGroupData: async () => ({ chatGroups: [{ _id: 'g' }] }),
    });
    await services.isLoggedIn();
    // Comes before the assertion, so that a failure there doesn't leave this store to later tests.
    setWebStore();
    expect(dispatch).toHaveBeenCalledWith({ type: 'u in 1' });
  });

  test('verifyUserIsLoggedIn returns undefined if the request fails', async () => {
    installTestPlatform(() => new Response('{"message":"no"}', { status: 401 }));
    await expect(services.verifyUserIsLoggedIn()).resolves.toBeUndefined();
    expect(console.error).toHaveBeenCalledWith('verifyUserIsLoggedIn - no');
  });
});

describe('ads', () => {
  const numbers = (count: number) => Array.from({ length: count }, (_, index) => index);
  const getAdIndexes = (items: object[]) =>
    items.flatMap((item, index) => ('ad' in item || 'type' in item ? [index] : []));

  // The expected indexes count the ads already inserted: with interval 3, ads follow articles 3, 6
  // and 9, which puts them at 3, 7 and 11. No ad follows the last article, so three articles with
  // interval 3 get none. An interval of 0 turns ads off.
  test.each([
    [10, 3, undefined, [3, 7, 11]],
    [10, 3, 2, [3, 7]],
    [3, 1, undefined, [1, 3]],
    [3, 3, undefined, []],
    [3, 0, undefined, []],
  ])('%p articles, interval %p, maximum %p', (count, interval, maximum, adIndexes) => {
    const articles = numbers(count).map((id) => ({ id }));
    const mixed = services.insertAdsForCategoryArticles(articles, interval, maximum);
    expect(getAdIndexes(mixed)).toEqual(adIndexes);
  });

  // Only headings of the given types count, and the default gives the same result as `h2`. For n =
  // 2 with `h2` and `h3`, the ads precede headings 2 and 4, at indexes 2 and 5 of the result. For
  // n = 1 there is still no ad before the first heading.
  test.each([
    [1, ['h2'], [2, 5]],
    [2, ['h2'], [2]],
    [2, undefined, [2]],
    [2, ['h2', 'h3'], [2, 5]],
    [4, ['h2'], []],
    [0, ['h2'], []],
  ])('ad before every heading no. %p of the type %p', (n, tags, adIndexes) => {
    const body = ['h2', 'p', 'h2', 'h3', 'h2'].map((tagName) => ({ tagName }));
    expect(getAdIndexes(services.insertAds(body, n, tags).map((node) => node ?? {}))).toEqual(
      adIndexes,
    );
  });
});

test('buildCategoryCommunityList lists the apps that show a category', () => {
  // The order of the names doesn't follow that of the properties.
  expect(services.buildCategoryCommunityList({ enabledInWen: true, enabledInVdr: true })).toBe(
    'VDR, WEN',
  );
  expect(services.buildCategoryCommunityList()).toBe('');
});

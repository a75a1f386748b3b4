/*
 * Tests the request functions from the call down to the options handed to `fetch`, and back from
 * the response to the result or error. A test installs a platform with its own overrides and
 * responder, runs a request, and compares the recorded requests in `sent`. The platform, the web
 * store and the shared abort controller are module state that outlives a test, so the tests
 * install the platform they need, and the store is removed after each one.
 */
import { RuntimeError } from '../errors';
import { setPlatform, setWebStore, type Platform, type TokenData } from '../platform';
import { installTestPlatform } from '../platform/testPlatform';
import { isLiveChatOn, nativeTestApi } from '../services';
import { abortRequest } from './abort';
import { adminGet, adminPost } from './adminRequest';
import { coreGet, corePost } from './coreRequest';
import { corvelleCoreRequest } from './graphqlRequest';
import { post } from './send';
import { isTokenExpired } from './tokens';

/**
 * A response body can be read only once, so tests that send several requests create a new response
 * for each.
 */
const json = (body: unknown, status = 200) => new Response(JSON.stringify(body), { status });
const jsonHeaders = { Accept: 'application/json', 'Content-Type': 'application/json' };
/**
 * The fake clock stands at this time, so expiry limits can be tested to the millisecond.
 */
const now = Date.parse('2026-03-01T12:00:00Z');

beforeEach(() => {
  jest.useFakeTimers({ now });
  // Keeps expected failures out of the test output, and lets tests check what was logged.
  jest.spyOn(console, 'error').mockImplementation(() => {});
});

afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
  // Restoring mocks doesn't reset the store, and a store left behind would take part in the
  // sign-out of a later test.
  setWebStore();
});

describe('core requests', () => {
  test('send an expired token unchanged, because the back end checks its expiry', async () => {
    const sent = installTestPlatform(undefined, {
      // An expiration time of 5 is five milliseconds after the start of 1970, so this token
      // expired long ago.
      getCoreTokenData: async () => ({ accessToken: 't1', accessTokenExpirationTime: 5 }),
    });
    await expect(nativeTestApi('vdr')).resolves.toEqual({});
    // Comparing the whole list also proves that no refresh request was sent before this one.
    expect(sent).toEqual([
      {
        url: 'https://core/native/testApi',
        method: 'POST',
        mode: 'cors',
        headers: {
          ...jsonHeaders,
          Authorization: 't1',
          'APP-NAME': 'vdr',
          'APP-VERSION': '12.11.5',
          EXPIRATION: '5',
          'PLATFORM-ORIGIN': 'NATIVE',
        },
        body: '{}',
      },
    ]);
  });

  test('omit headers without a value', async () => {
    const sent = installTestPlatform(undefined, {
      // Covers the different kinds of empty value: a blank token, a zero time, and empty strings
      // for the version and the app name.
      getCoreTokenData: async () => ({ accessToken: ' ', accessTokenExpirationTime: 0 }),
      getAppVersion: () => '',
      getAsUser: () => 'ann',
    });
    await corePost('path', undefined, '');
    expect(sent[0]).toMatchObject({ url: 'https://core/path', body: '{}' });
    // Compares the headers exactly. A partial match would not notice a header that should have
    // been left out.
    expect(sent[0]?.headers).toEqual({
      ...jsonHeaders,
      'AS-USER': 'ann',
      'PLATFORM-ORIGIN': 'NATIVE',
    });
  });

  // An undefined or empty map leaves the URL as it is. The last row has `b` before `a` to show
  // that parameters keep the order of the map.
  test.each([
    [undefined, 'https://core/a'],
    [new Map<string, string>(), 'https://core/a'],
    [
      new Map([
        ['b', 'é f'],
        ['a', '1'],
      ]),
      'https://core/a/?b=%C3%A9%20f&a=1',
    ],
  ])('append query parameters after a slash: %p', async (pairs, url) => {
    const sent = installTestPlatform();
    await coreGet('/a', pairs, 'vdr');
    expect(sent[0]).toMatchObject({ url });
    expect(sent[0]).not.toHaveProperty('body');
  });

  test('reject if no platform is installed', async () => {
    // Removes the platform. The lookup happens inside an async function, so the error arrives as a
    // rejection and not as a direct throw.
    setPlatform();
    await expect(corePost('/a')).rejects.toThrow(
      'setPlatform must be called before accessing the platform',
    );
  });
});

describe('failed requests', () => {
  // Each row holds the response body, the HTTP status and the expected error fields. The error
  // type comes from the body and not from the status: 502 without a JSON object gives 500. The
  // text `null` is valid JSON but not an object, so it is reported like HTML.
  test.each([
    [
      '<b>x</b>',
      502,
      { message: 'Error returned in non-json format: <b>x</b>', errorType: 500, code: 0 },
    ],
    ['null', 500, { message: 'Error returned in non-json format: null', errorType: 500, code: 0 }],
    ['{"message":"x"}', 500, { message: 'x', msg: 'x', errorType: 500, code: 0, title: undefined }],
    [
      '{"message":"m","exception":{"errorType":400,"code":1210,"title":"T","data":[1]}}',
      400,
      { message: 'm', errorType: 400, code: 1210, title: 'T', data: [1] },
    ],
    [
      '{"message":"m","exception":{"errorType":401,"code":"INVALID_ACCESS_TOKEN"}}',
      401,
      { message: 'm', errorType: 401, code: 'INVALID_ACCESS_TOKEN' },
    ],
  ])('reject with a RuntimeError for the response %s', async (body, status, expected) => {
    installTestPlatform(() => new Response(body, { status }));
    // Turns the rejection into a value, so that two checks can run on it. If the request resolved,
    // the first check would fail.
    const error = await corePost('/a').catch((e: unknown) => e);
    expect(error).toBeInstanceOf(RuntimeError);
    expect(error).toMatchObject(expected);
  });

  test('reject if the body of an error response cannot be read', async () => {
    const broken = json({}, 500);
    // The response arrives with its status, but reading its body fails.
    jest.spyOn(broken, 'text').mockRejectedValue(new Error('cut'));
    installTestPlatform(() => broken);
    await expect(corePost('/a')).rejects.toThrow('Error returned in unknown format');
  });

  test('reject with the original network error', async () => {
    const offline = new TypeError('offline');
    installTestPlatform(() => Promise.reject(offline));
    // Checks for the same object: a failed `fetch` never reaches the response handling, so its
    // error isn't wrapped.
    await expect(corePost('/a')).rejects.toBe(offline);
  });

  test('reject if a successful response is not JSON', async () => {
    // An empty body with status 200 passes the `ok` check and fails only when it is parsed.
    installTestPlatform(() => new Response(''));
    await expect(corePost('/a')).rejects.toHaveProperty('name', 'SyntaxError');
  });

  test('reject with the original error if the app cannot capture errors', async () => {
    installTestPlatform(() => json({ message: 'x', exception: { code: 7 } }, 500));
    // The failure is logged and capturing it is attempted, but the caller must still get the
    // message and code of the response.
    await expect(isLiveChatOn('vdr')).rejects.toMatchObject({ message: 'x', code: 7 });
    expect(console.error).toHaveBeenCalledWith('isLiveChatOn - x');
  });

  test.each(['INVALID_ACCESS_TOKEN', 'NON_EXISTENT_USER', 'REQUEST_REJECTED'])(
    'sign the member out of the web front end on %s',
    async (code) => {
      const dispatch = jest.fn();
      setWebStore({
        dispatch,
        getCurrentState: () => ({ feedState: { pageSize: 25 } }),
        loadRegisteredData: async () => ({ type: 'LOAD_USER_DATA' }),
        logout: async () => ({ type: 'LOGOUT' }),
        // Puts the arguments into the action type, so that the check below can see them: start
        // index 0, page size 25, no replacing.
        loadFeed: async (...page) => ({ type: `LOAD ${page.join()}` }),
      });
      installTestPlatform(() => json({ message: 'x', exception: { code } }, 401), {
        getPlatformOrigin: () => 'WEB',
      });
      await expect(corePost('/a')).resolves.toBeUndefined();
      // The order matters: the member is signed out before the public feed is loaded.
      expect(dispatch.mock.calls).toEqual([[{ type: 'LOGOUT' }], [{ type: 'LOAD 0,25,false' }]]);
    },
  );
});

describe('admin requests', () => {
  // Answers the refresh URL with `refreshed` and other URLs with an empty object. Storing the
  // token always fails here, so a test that gets its result also shows that this failure does no
  // harm.
  const withTokens = (tokenData: TokenData, refreshed = json({ accessToken: 'new' })) => {
    const setAdminTokenData = jest.fn().mockRejectedValue(new Error('full'));
    const sent = installTestPlatform(
      ({ url }) => (url.endsWith('/auth/refreshToken') ? refreshed : json({})),
      { getAdminTokenData: async () => tokenData, setAdminTokenData },
    );
    return { sent, setAdminTokenData };
  };

  // Without a token there is no `Authorization` header. A token without an expiration time counts
  // as valid, and so does one that expires a millisecond from now.
  test.each([
    [{}, jsonHeaders],
    [{ accessToken: 'a' }, { ...jsonHeaders, Authorization: 'a' }],
    [
      { accessToken: 'a', accessTokenExpirationTime: now + 1 },
      { ...jsonHeaders, Authorization: 'a' },
    ],
  ])('set headers for the token data %p', async (tokenData, headers) => {
    const { sent } = withTokens(tokenData);
    await adminGet('/b');
    expect(sent).toEqual([{ url: 'https://admin/b', mode: 'cors', headers }]);
  });

  test('refresh an expired token first', async () => {
    // Both tokens expire exactly now. At that moment the access token already counts as expired,
    // but the refresh token can still be used.
    const { sent, setAdminTokenData } = withTokens({
      accessToken: 'old',
      accessTokenExpirationTime: now,
      refreshToken: 'r',
      refreshTokenExpirationTime: now,
    });
    await adminPost('/b', { c: 1 });
    expect(sent).toEqual([
      {
        url: 'https://admin/auth/refreshToken',
        method: 'POST',
        mode: 'cors',
        headers: { 'Content-Type': 'application/json' },
        body: '{"refreshToken":"r"}',
      },
      {
        url: 'https://admin/b',
        method: 'POST',
        mode: 'cors',
        headers: { ...jsonHeaders, Authorization: 'new' },
        body: '{"c":1}',
      },
    ]);
    // The whole answer to the refresh is stored, not just the token.
    expect(setAdminTokenData).toHaveBeenCalledWith({ accessToken: 'new' });
  });

  test('are not sent if the token cannot be refreshed', async () => {
    // One millisecond past its expiration time, the refresh token is rejected locally, so nothing
    // is sent at all.
    const expired = { accessTokenExpirationTime: now - 1, refreshTokenExpirationTime: now - 1 };
    const withExpiredRefreshToken = withTokens(expired);
    await expect(adminGet('/b')).rejects.toThrow('Refresh token is expired');
    expect(withExpiredRefreshToken.sent).toEqual([]);

    // Without an expiration time for the refresh token, the refresh is attempted. The single
    // request is that attempt; the one to `/b` never follows.
    const withFailedRefresh = withTokens({ accessTokenExpirationTime: now - 1 }, json({}, 401));
    await expect(adminGet('/b')).rejects.toThrow('Failed to refresh token');
    expect(withFailedRefresh.sent).toHaveLength(1);
  });

  // A missing or zero time counts as expired, but the exact moment of expiry does not.
  test.each([
    [undefined, true],
    [0, true],
    [now - 1, true],
    [now, false],
    [now + 1, false],
  ])('isTokenExpired(%p) is %p', (time, expired) => expect(isTokenExpired(time)).toBe(expired));
});

test('abortRequest aborts pending requests, but not later ones', async () => {
  // Stays pending until its signal is aborted, so the requests below can't finish in any other
  // way.
  const rejectOnAbort = ({ signal }: { signal?: AbortSignal }) =>
    new Promise<Response>((_, reject) =>
      signal?.addEventListener('abort', () => reject(new Error('aborted'))),
    );
  const getAbortController: Platform['getAbortController'] = () => new AbortController();
  const sent = installTestPlatform(rejectOnAbort, { getAbortController });
  // No request has created a shared controller yet, so this call must return without doing
  // anything.
  abortRequest();
  // Attaches the rejection checks at once, before the abort, so that no rejection goes unhandled.
  const requests = [corePost('/a'), adminGet('/b')].map((request) =>
    expect(request).rejects.toThrow('aborted'),
  );
  // Lets both requests get as far as `fetch`. Before that they have no signal, and the abort would
  // miss them.
  await jest.advanceTimersByTimeAsync(0);
  abortRequest();
  await Promise.all(requests);
  expect(sent[0]?.signal).toBe(sent[1]?.signal);

  // The abort put a new controller in place, so the signal of the next request must not be aborted
  // already.
  const laterRequests = installTestPlatform(undefined, { getAbortController });
  await corePost('/a');
  expect(laterRequests[0]?.signal?.aborted).toBe(false);

  // A request without a platform uses the global `fetch` and gets no signal.
  jest.spyOn(globalThis, 'fetch').mockResolvedValue(json({}));
  await post('https://elsewhere', {}, {});
  expect(globalThis.fetch).toHaveBeenCalledWith(
    'https://elsewhere',
    expect.not.objectContaining({ signal: expect.anything() }),
  );

  installTestPlatform();
  // Passes the function itself, because the error is thrown directly and not as a rejection.
  expect(abortRequest).toThrow('getAbortController is not defined in the platform');
});

describe('GraphQL requests', () => {
  test('return the first field of the response, with parsed dates', async () => {
    // Only complete date-time strings become dates, so the text `2026` must stay a string.
    const sent = installTestPlatform(() =>
      json({ data: { jobs: { items: [{ created: '2026-03-01T12:00:00.000Z', text: '2026' }] } } }),
    );
    await expect(corvelleCoreRequest('{ jobs }', undefined, 'vdr')).resolves.toEqual({
      items: [{ created: new Date(now), text: '2026' }],
    });
    expect(sent[0]).toMatchObject({
      url: 'https://core/graphql?appName=vdr',
      body: '{"query":"{ jobs }","variables":{}}',
    });
  });

  // Must match the text that the GraphQL code looks for at the start of a message.
  const errorPrefix = 'Context creation failed: ';
  // An error in a successful response keeps its own message, while one with status 400 gets the
  // query as a prefix. The message for a missing user must match in full, but the token message
  // only at its start, so `(expired)` may follow.
  test.each([
    [200, { errors: [{ message: 'bad' }] }, { message: 'bad' }],
    [400, { errors: [{ message: 'bad' }] }, { message: 'GraphQL request for {q} failed: bad' }],
    [400, {}, { message: 'GraphQL request for {q} failed: Unknown error occurred' }],
    [
      400,
      { errors: [{ message: `${errorPrefix}This account could not be logged in at this time` }] },
      { errorType: 401, code: 'NON_EXISTENT_USER' },
    ],
    [
      400,
      { errors: [{ message: `${errorPrefix}Failed to verify access token (expired)` }] },
      { errorType: 401, code: 'INVALID_ACCESS_TOKEN' },
    ],
  ])('reject for the status %p and the response %j', async (status, body, expected) => {
    installTestPlatform(() => json(body, status));
    await expect(corvelleCoreRequest('{q}')).rejects.toMatchObject(expected);
  });
});

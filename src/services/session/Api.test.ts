/*
 * Checks which headers and body `Api` sends, and what it does with error responses. The network
 * request, the logout and the signed-in member are replaced, so the tests see only the arguments
 * of `request` and the number of logouts.
 */
import { request } from '@/platform/request';
import { Api, ApiError } from './Api';
import { logOut } from './logOut';

jest.mock('@/platform/request', () => ({ request: jest.fn() }));
jest.mock('./logOut', () => ({ logOut: jest.fn(async () => {}) }));
const user = { oauthProvider: 'quorvane', oauthId: '', accessToken: '' };
jest.mock('./appStore', () => ({ member: () => user }));

/**
 * Applies to one request only, so each test queues the response it needs.
 */
const mockResponse = (status: number, body: unknown) =>
  jest.mocked(request).mockResolvedValueOnce(new Response(JSON.stringify(body), { status }));
const lastRequest = () => jest.mocked(request).mock.lastCall;

// Resets the recorded calls but keeps the implementations, so the logouts are counted from zero in
// each test.
beforeEach(() => jest.clearAllMocks());

test('sends the credentials that are known', async () => {
  mockResponse(200, { fine: true });
  expect(await Api.post('/myMentions', undefined, { Accept: 'text/plain' })).toEqual({
    fine: true,
  });
  expect(lastRequest()?.[0]).toMatch(/\/myMentions$/);
  expect(lastRequest()?.[1]?.body).toBeUndefined();
  const headers = lastRequest()?.[1]?.headers;
  // `toMatchObject` ignores additional headers, which is why the absence of the other two is
  // checked separately.
  expect(headers).toMatchObject({ Accept: 'text/plain', 'OAUTH-PROVIDER': 'quorvane' });
  expect(headers).not.toHaveProperty('OAUTH-USER-ID');
  expect(headers).not.toHaveProperty('OAUTH-ACCESS-TOKEN');
});

test('rejects with the error response of the server', async () => {
  const errorResponse = { code: 12, message: 'No.' };
  mockResponse(404, errorResponse);
  await expect(Api.post('/caregiverEmail', { email: 'a' })).rejects.toEqual(errorResponse);
});

test('logs out if the session was rejected, and throws other errors', async () => {
  // This error must not reject: the logout replaces it.
  await Api.handleError({ code: 'REQUEST_REJECTED' });
  expect(logOut).toHaveBeenCalledTimes(1);

  const failure = { code: 'MISC_ERROR', message: 'No.', title: '' };
  // Turns the rejection into a value, so that several properties can be checked. If nothing was
  // thrown, it is `undefined` and the next check fails.
  const thrown: unknown = await Api.handleError(failure).catch((error: unknown) => error);
  expect(thrown).toBeInstanceOf(ApiError);
  expect(thrown).toMatchObject({ message: 'No.', code: 'MISC_ERROR', response: failure });
  expect(thrown).not.toHaveProperty('title');
  expect(logOut).toHaveBeenCalledTimes(1);
});

test('treats a response with an error status as a failed request', () => {
  // Statuses 204 and 0 are returned unchanged, while 500 throws immediately and becomes the
  // error's `code`.
  const accepted = { status: 204 };
  expect(Api.checkStatus(accepted)).toBe(accepted);
  expect(Api.checkStatus({ status: 0 })).toEqual({ status: 0 });
  expect(() => Api.checkStatus({ status: 500, message: 'No.', title: 'Sorry' })).toThrow(
    expect.objectContaining({ message: 'No.', code: 500, title: 'Sorry' }),
  );
  // This status is text instead of a number. It logs the member out and returns nothing, instead
  // of throwing.
  expect(Api.checkStatus({ status: 'NON_EXISTENT_USER' })).toBeUndefined();
  expect(logOut).toHaveBeenCalledTimes(1);
});

import { request } from '@/platform/request';
import { Api, ApiError } from './Api';
import { logOut } from './logOut';

jest.mock('@/platform/request', () => ({ request: jest.fn() }));
jest.mock('./logOut', () => ({ logOut: jest.fn(async () => {}) }));
const user = { oauthProvider: 'quorvane', oauthId: '', accessToken: '' };
jest.mock('./appStore', () => ({ member: () => user }));

const answer = (status: number, body: unknown) =>
  jest.mocked(request).mockResolvedValueOnce(new Response(JSON.stringify(body), { status }));
const sent = () => jest.mocked(request).mock.lastCall;

beforeEach(() => jest.clearAllMocks());

test('a request says who asks, as far as it is known', async () => {
  answer(200, { fine: true });
  expect(await Api.post('/myMentions', undefined, { Accept: 'text/plain' })).toEqual({
    fine: true,
  });
  expect(sent()?.[0]).toMatch(/\/myMentions$/);
  expect(sent()?.[1]?.body).toBeUndefined();
  const headers = sent()?.[1]?.headers;
  expect(headers).toMatchObject({ Accept: 'text/plain', 'OAUTH-PROVIDER': 'quorvane' });
  expect(headers).not.toHaveProperty('OAUTH-USER-ID');
  expect(headers).not.toHaveProperty('OAUTH-ACCESS-TOKEN');
});

test('a refused request fails with the record that came back', async () => {
  const refusal = { code: 12, message: 'No.' };
  answer(404, refusal);
  await expect(Api.post('/caregiverEmail', { email: 'a' })).rejects.toEqual(refusal);
});

test('only a refused session ends it; other failures go back to the caller', async () => {
  await Api.handleError({ code: 'REQUEST_REJECTED' });
  expect(logOut).toHaveBeenCalledTimes(1);

  const failure = { code: 'MISC_ERROR', message: 'No.', title: '' };
  const raised: unknown = await Api.handleError(failure).catch((error: unknown) => error);
  expect(raised).toBeInstanceOf(ApiError);
  expect(raised).toMatchObject({ message: 'No.', code: 'MISC_ERROR', response: failure });
  expect(raised).not.toHaveProperty('title');
  expect(logOut).toHaveBeenCalledTimes(1);
});

test('an answer may say by its status that it is a refusal', () => {
  const accepted = { status: 204 };
  expect(Api.checkStatus(accepted)).toBe(accepted);
  expect(Api.checkStatus({ status: 0 })).toEqual({ status: 0 });
  expect(() => Api.checkStatus({ status: 500, message: 'No.', title: 'Sorry' })).toThrow(
    expect.objectContaining({ message: 'No.', code: 500, title: 'Sorry' }),
  );
  expect(Api.checkStatus({ status: 'NON_EXISTENT_USER' })).toBeUndefined();
  expect(logOut).toHaveBeenCalledTimes(1);
});

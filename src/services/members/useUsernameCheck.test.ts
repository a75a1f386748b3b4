/*
 * Runs the hook against a test app and judges it by its result and by the request bodies the app
 * has recorded. The timers are real, so a wait of 300 ms stands for a member who has stopped
 * typing: it outlasts the hook's pause of 250 ms.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { setAppStore } from '@/services/session/appStore';
import { startTestApp, type TestApp } from '@/store/testApp';
import { useUsernameCheck } from './useUsernameCheck';

const PATH = '/core/shared/validateDisplayName';

let app: TestApp;
beforeEach(async () => {
  jest.spyOn(console, 'debug').mockImplementation();
  jest.spyOn(console, 'error').mockImplementation();
  app = await startTestApp();
  setAppStore(app.store);
});
afterEach(() => app.stop());

async function startTyping() {
  const { result, rerender } = renderHook(useUsernameCheck, { initialProps: '' });
  const type = async (displayName: string) => {
    await act(() => app.actions.setUserProfile({ displayName }));
    rerender(displayName);
  };
  const getCheckedNames = async () =>
    (await app.getRequestBodies(PATH)).map((body) => Object(body).displayName);
  const check = (wanted: string) => act(async () => result.current.check(wanted));
  return { result, type, getCheckedNames, check };
}

test('ignores a late response about an earlier name', async () => {
  const { result, type, getCheckedNames } = await startTyping();
  await type('ab');
  // Gives the automatic check of "ab" time to run. The list of checked names below shows that it
  // sends no request.
  await new Promise((resolve) => setTimeout(resolve, 300));
  const lateResponse = { body: { available: false, suggestedUsername: 'anni2' }, delay: 600 };
  await app.mockResponseOnce(PATH, lateResponse);
  await type('anni');
  await waitFor(async () => expect(await getCheckedNames()).toEqual(['anni']));
  await type('annie');
  await waitFor(() => expect(result.current.isFree).toBe(true));

  // The answer about "anni" takes 600 ms, so it arrives during this wait, when "annie" is already
  // confirmed.
  await act(() => new Promise((resolve) => setTimeout(resolve, 600)));
  expect(result.current).toMatchObject({ isFree: true, availability: { isAvailable: true } });
  expect(await getCheckedNames()).toEqual(['anni', 'annie']);
});

test('checks a name again if the response arrived while another one was typed', async () => {
  const { result, rerender } = renderHook((name: string) => useUsernameCheck(name), {
    initialProps: 'anni',
  });
  // Not awaited, so that the name changes while the request is under way. The hook must then
  // forget this check: otherwise, returning to "anni" would reuse the empty result and `isFree`
  // would stay false.
  const outdatedCheck = result.current.check('anni');
  rerender('annie');
  expect(await outdatedCheck).toEqual({});
  rerender('anni');
  await waitFor(() => expect(result.current.isFree).toBe(true));
});

test('shares the request between the automatic check and a call of `check`', async () => {
  const { result, type, getCheckedNames, check } = await startTyping();
  await type('annie');
  expect(await check('annie')).toEqual({ isFree: true });
  // The typing timer fires during this wait and must find the promise of the explicit check.
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  expect(await getCheckedNames()).toEqual(['annie']);

  await type('an!e');
  expect(await check('an!e')).toEqual({ isForbidden: true });
  // `availability` still describes "annie" here, so `isFree` depends on comparing its name with
  // the current one.
  expect(result.current.isFree).toBe(false);
});

test('accepts the member’s own name without a request', async () => {
  const { result, rerender } = renderHook((name: string) => useUsernameCheck(name, 'KayakKay'), {
    initialProps: 'Ann',
  });
  await waitFor(() => expect(result.current.availability?.isAvailable).toBe(false));
  for (const own of ['KayakKay', 'kayakkay']) {
    rerender(own);
    expect(await result.current.check(own)).toEqual({ isFree: true });
    // Without this wait, a request from the delayed check would go unnoticed. The single request
    // counted below is the one for "Ann".
    await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  }
  expect(await app.getRequestBodies(PATH)).toHaveLength(1);
});

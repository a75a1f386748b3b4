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
  const asked = async () => (await app.sentTo(PATH)).map((body) => Object(body).displayName);
  const check = (wanted: string) => act(async () => result.current.check(wanted));
  return { result, type, asked, check };
}

test('an answer that comes late says nothing about the name in the field', async () => {
  const { result, type, asked } = await startTyping();
  await type('ab');
  await new Promise((resolve) => setTimeout(resolve, 300));
  const late = { body: { available: false, suggestedUsername: 'anni2' }, delay: 600 };
  await app.answerOnce(PATH, late);
  await type('anni');
  await waitFor(async () => expect(await asked()).toEqual(['anni']));
  await type('annie');
  await waitFor(() => expect(result.current.isFree).toBe(true));

  await act(() => new Promise((resolve) => setTimeout(resolve, 600)));
  expect(result.current).toMatchObject({ isFree: true, answer: { isAvailable: true } });
  expect(await asked()).toEqual(['anni', 'annie']);
});

test('whoever doesn’t wait for the check learns the same, from the same request', async () => {
  const { result, type, asked, check } = await startTyping();
  await type('annie');
  expect(await check('annie')).toEqual({ isFree: true });
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  expect(await asked()).toEqual(['annie']);

  await type('an!e');
  expect(await check('an!e')).toEqual({ isForbidden: true });
  expect(result.current.isFree).toBe(false);
});

test('nobody is asked about the name that the member has', async () => {
  const { result, rerender } = renderHook((name: string) => useUsernameCheck(name, 'KayakKay'), {
    initialProps: 'Ann',
  });
  await waitFor(() => expect(result.current.answer?.isAvailable).toBe(false));
  for (const own of ['KayakKay', 'kayakkay']) {
    rerender(own);
    expect(await result.current.check(own)).toEqual({ isFree: true });
    await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  }
  expect(await app.sentTo(PATH)).toHaveLength(1);
});

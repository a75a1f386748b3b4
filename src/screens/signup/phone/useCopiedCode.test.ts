/*
 * Replays a return to the app on Android, where the hook has to wait for the focus before it reads
 * the clipboard.
 */
import { act, renderHook } from '@testing-library/react-native';
import { AppState } from 'react-native';
import * as device from '@/resources/device';
import { useCopiedCode } from './useCopiedCode';

/**
 * Jest moves `jest.mock` above this line and only lets its factory use outer variables whose names
 * start with "mock".
 */
let mockHasFocus = true;
// Like Android, which returns an empty text to apps without the focus.
jest.mock('expo-clipboard', () => ({
  getStringAsync: async () => (mockHasFocus ? '123456' : ''),
}));

test('finds a copied code when the member returns to the app on Android', async () => {
  jest.replaceProperty(device, 'isAndroid', true as never);
  const addListener = jest.spyOn(AppState, 'addEventListener');
  const onFound = jest.fn();
  renderHook(() => useCopiedCode(onFound));
  const emit = (event: string, state?: string) =>
    act(async () => {
      for (const [type, listener] of addListener.mock.calls)
        if (type === event) (listener as (next?: string) => void)(state);
    });

  mockHasFocus = false;
  await emit('change', 'background');
  await emit('change', 'active');
  mockHasFocus = true;
  await emit('focus');
  // The second focus finds nothing to do: the first one has reset `wasAway`, so the code is
  // reported once.
  await emit('focus');
  expect(onFound.mock.calls).toEqual([['123456']]);
});

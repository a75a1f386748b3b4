/*
 * Checks with fake timers that `orLeft` stays pending until the page is pressed, and then for its
 * full waiting time.
 */
import { orLeft } from './leftDialog.web';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const left = { canceled: true, assets: null } as const;
const page = new EventTarget();
Object.assign(window, { addEventListener: page.addEventListener.bind(page) });

test('a dialog that never answers counts as left once the page is used again', async () => {
  const onEnd = jest.fn();
  void orLeft(new Promise(() => {})).then(onEnd);
  await jest.advanceTimersByTimeAsync(600_000); // somebody looks for a photo
  expect(onEnd).not.toHaveBeenCalled();
  page.dispatchEvent(new Event('pointerdown'));
  await jest.advanceTimersByTimeAsync(5000); // and it may take a while to come
  expect(onEnd).not.toHaveBeenCalled();
  // Together with the 5 seconds above, this passes the 60 seconds that started with the press, not
  // with the call.
  await jest.advanceTimersByTimeAsync(60_000);
  expect(onEnd).toHaveBeenCalledWith(left);
});

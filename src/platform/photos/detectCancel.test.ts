/*
 * Checks with fake timers that the browser variant of `detectCancel` gives up on a silent dialog
 * only after the page is used again.
 */
import { detectCancel } from './detectCancel.web';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const cancelled = { canceled: true, assets: null } as const;
const eventTarget = new EventTarget();
// Bound, because the method needs its own EventTarget as `this`. Events dispatched on
// `eventTarget` then reach the listeners added to `window`.
Object.assign(window, { addEventListener: eventTarget.addEventListener.bind(eventTarget) });

test('treats a file dialog that never responds as cancelled, a minute after the page is used again', async () => {
  const onEnd = jest.fn();
  void detectCancel(new Promise(() => {})).then(onEnd);
  await jest.advanceTimersByTimeAsync(600_000); // the member is looking for a photo
  expect(onEnd).not.toHaveBeenCalled();
  eventTarget.dispatchEvent(new Event('pointerdown'));
  await jest.advanceTimersByTimeAsync(5000); // the photo may still be loading
  expect(onEnd).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(60_000);
  expect(onEnd).toHaveBeenCalledWith(cancelled);
});

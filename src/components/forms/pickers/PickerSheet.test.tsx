/*
 * Tests how a sheet closes when its page loses focus during the closing animation. The native
 * animation functions are replaced, so that an animation ends only when it is stopped, and a
 * context value tells the modal whether its page is in front.
 */
import { act, render, screen } from '@testing-library/react-native';
import { NativeModules } from 'react-native';
import { PageFocusContext } from '@/platform/Modal';
import { PickerSheet } from './PickerSheet';

type AnimationEnd = (result: { finished: boolean }) => void;

test('a sheet that was closing when another screen covered it is gone afterwards', async () => {
  // Like the native module: a stopped animation ends without having finished.
  const ends = new Map<number, AnimationEnd>();
  // Starting only stores the callback. Without a stop, the sheet would therefore stay in its
  // closing state.
  Object.assign(NativeModules.NativeAnimatedModule, {
    startAnimatingNode: (id: number, _node: number, _config: object, onEnd: AnimationEnd) =>
      ends.set(id, onEnd),
    stopAnimation: (id: number) => ends.get(id)?.({ finished: false }),
  });
  const page = (isInFront: boolean, isShown: boolean) => (
    <PageFocusContext value={isInFront}>
      <PickerSheet label="Birthdate" isShown={isShown} onClose={() => undefined} />
    </PageFocusContext>
  );
  const isVisible = () => screen.queryByRole('button', { name: 'Done' }) !== null;
  const show = (...state: Parameters<typeof page>) =>
    act(async () => screen.rerender(page(...state)));

  render(page(true, true));
  await show(true, false);
  expect(isVisible()).toBe(true); // it slides away
  // Covering the page stops the animation, and the page then returns with `isShown` still false.
  await show(false, false);
  await show(true, false);
  expect(isVisible()).toBe(false);
});

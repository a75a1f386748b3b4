/*
 * Replays a sheet that is covered by another screen halfway through closing. The native animation
 * module is replaced by one whose animations end only when stopped, so the test decides when
 * closing is interrupted.
 */
import { act, render, screen } from '@testing-library/react-native';
import { NativeModules, Text } from 'react-native';
import { PageFocusContext } from '@/platform/Modal';
import { BottomSheet } from './BottomSheet';

type AnimationEnd = (result: { finished: boolean }) => void;

test('stays closed if another screen covered it during the closing animation', async () => {
  // Like the native module: a stopped animation ends without having finished.
  const ends = new Map<number, AnimationEnd>();
  Object.assign(NativeModules.NativeAnimatedModule, {
    // Keeps the callback without calling it, which leaves the closing animation running.
    startAnimatingNode: (id: number, _node: number, _config: object, onEnd: AnimationEnd) =>
      ends.set(id, onEnd),
    stopAnimation: (id: number) => ends.get(id)?.({ finished: false }),
  });
  const page = (isInFront: boolean, isOpen: boolean) => (
    <PageFocusContext value={isInFront}>
      <BottomSheet isOpen={isOpen} onClose={() => undefined}>
        <Text>Forums</Text>
      </BottomSheet>
    </PageFocusContext>
  );
  const isVisible = () => screen.queryByText('Forums') !== null;
  const show = (...state: Parameters<typeof page>) =>
    act(async () => screen.rerender(page(...state)));

  render(page(true, true));
  await show(true, false);
  expect(isVisible()).toBe(true); // the closing animation
  // Covering the page stops the animation with `finished: false`. The sheet must take that as
  // closed, or its text would be back once the page is in front again.
  await show(false, false);
  await show(true, false);
  expect(isVisible()).toBe(false);
});

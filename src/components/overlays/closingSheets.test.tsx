/*
 * Checks that a sheet whose closing animation is cut short doesn't come back. The same sequence
 * runs for BottomSheet and PickerSheet: open, start closing, lose the page focus, regain it. A
 * replaced native animation module keeps the animations from ending by themselves, so the test
 * decides when they stop.
 */
import { act, render, screen } from '@testing-library/react-native';
import { NativeModules, Text } from 'react-native';
import { PickerSheet } from '@/components/forms/pickers/PickerSheet';
import { PageFocusContext } from '@/platform/Modal';
import { BottomSheet } from './BottomSheet';

type AnimationEnd = (result: { finished: boolean }) => void;

const onClose = () => undefined;
const content = <Text>Choices</Text>;

test.each([
  [
    'a bottom sheet',
    (isOpen: boolean) => (
      <BottomSheet isOpen={isOpen} onClose={onClose}>
        {content}
      </BottomSheet>
    ),
  ],
  [
    'a picker',
    (isOpen: boolean) => (
      <PickerSheet label="Birthdate" isShown={isOpen} onClose={onClose}>
        {content}
      </PickerSheet>
    ),
  ],
])(
  '%s stays closed if another screen covered it during the closing animation',
  async (_, sheet) => {
    // Like the native module: a stopped animation ends without having finished.
    const ends = new Map<number, AnimationEnd>();
    // These replacements must be in place before the first render, which may already start an
    // animation.
    Object.assign(NativeModules.NativeAnimatedModule, {
      // Only remembers the callback under the animation's id. No time passes here, so a closing
      // sheet stays in its animation until it is stopped.
      startAnimatingNode: (id: number, _node: number, _config: object, onEnd: AnimationEnd) =>
        ends.set(id, onEnd),
      stopAnimation: (id: number) => ends.get(id)?.({ finished: false }),
    });
    const page = (isFocused: boolean, isOpen: boolean) => (
      <PageFocusContext value={isFocused}>{sheet(isOpen)}</PageFocusContext>
    );
    const isVisible = () => screen.queryByText('Choices') !== null;
    // The async `act` lets effects and pending promises settle before the next expectation.
    const show = (...state: Parameters<typeof page>) =>
      act(async () => screen.rerender(page(...state)));

    render(page(true, true));
    await show(true, false);
    expect(isVisible()).toBe(true); // the closing animation
    // Another screen takes the focus while the sheet is still closing.
    await show(false, false);
    // The focus returns with `isOpen` still false, so the sheet must have noted its end although
    // the animation never finished.
    await show(true, false);
    expect(isVisible()).toBe(false);
  },
);

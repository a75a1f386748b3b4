/*
 * Checks when a modal may appear: one after the other among siblings, at once when nested, and not
 * while its page is unfocused or an earlier dismissal is still running. Fake timers replace the
 * real wait, so each test advances the clock by 700 ms to let a closing modal finish. The other
 * test covers closing by a VoiceOver gesture.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useLayoutEffect, type PropsWithChildren } from 'react';
import { Modal as SystemModal, Text } from 'react-native';
import { Modal, PageFocusContext } from './Modal';
import { createModalQueue, ModalQueueContext, useModalTurn } from './modalQueue';

// These tests need the real queue, even if the test setup replaces it with a mock. Babel's Jest
// plugin moves this call above the imports.
jest.unmock('./modalQueue');

/**
 * Without a provider, Question and Choice both use the default value of the queue context. Detail
 * gets the separate queue that Choice provides to its children, so it doesn't wait for its own
 * parent.
 */
const page = (isAsking: boolean, isChoosing: boolean) => (
  <>
    <Modal label="Question" animationType="fade" visible={isAsking} />
    <Modal label="Choice" animationType="slide" visible={isChoosing}>
      <Modal label="Detail" />
    </Modal>
  </>
);

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('shows a second modal only after the first has closed, but a nested one immediately', () => {
  const { rerender, UNSAFE_getAllByType } = render(page(true, true));
  // A modal that waits for its turn is still in the tree with visible set to false, so finding the
  // element wouldn't prove that it is shown.
  const shown = () =>
    UNSAFE_getAllByType(SystemModal).flatMap(({ props }) =>
      props.visible ? [props['aria-label'] as string] : [],
    );
  expect(shown()).toEqual(['Question']);
  rerender(page(false, true));
  // Question no longer wants to show, but its fade counts as running, so Choice still waits.
  expect(shown()).toEqual([]);
  act(() => jest.advanceTimersByTime(700));
  expect(shown()).toEqual(['Choice', 'Detail']);
  rerender(page(false, false));
  rerender(page(true, false));
  expect(shown()).toEqual([]); // iOS is still dismissing the previous modal
  act(() => jest.advanceTimersByTime(700));
  expect(shown()).toEqual(['Question']);
});

test('hides the modal while its page isn’t focused', () => {
  // Created outside renderPage, so that every render uses the same queue and its state survives
  // the change of focus.
  const queue = createModalQueue();
  const renderPage = (isFocused: boolean) => (
    <ModalQueueContext value={queue}>
      <PageFocusContext value={isFocused}>
        <Modal label="Photo" />
      </PageFocusContext>
    </ModalQueueContext>
  );
  render(renderPage(true));
  const isShown = () => screen.UNSAFE_getByType(SystemModal).props.visible as boolean;
  expect(isShown()).toBe(true);
  screen.rerender(renderPage(false));
  expect(isShown()).toBe(false);
  act(() => jest.advanceTimersByTime(700));
  screen.rerender(renderPage(true));
  expect(isShown()).toBe(true);
});

test('closes with VoiceOver’s escape gesture', () => {
  const close = jest.fn();
  render(
    <ModalQueueContext value={createModalQueue()}>
      <Modal label="Menu" onRequestClose={close}>
        <Text>Report post</Text>
      </Modal>
    </ModalQueueContext>,
  );
  // fireEvent looks for the handler upwards from the text, so it reaches the view that Modal puts
  // around its content.
  fireEvent(screen.getByText('Report post'), 'accessibilityEscape');
  expect(close).toHaveBeenCalledTimes(1);
  // React Native creates no native view for a collapsable one that only affects the layout.
  const views = screen.UNSAFE_getAllByProps({ onAccessibilityEscape: close });
  expect(views.map(({ props }) => props.collapsable)).not.toContain(undefined);
});

test('shows a reopened modal only after iOS has finished dismissing it', () => {
  // Records the turn at each commit. A single early true would make the system modal appear, even
  // if the next render took it back, and checking the final state alone would miss that.
  const commits: boolean[] = [];
  function Probe({ isOpen }: { isOpen: boolean }) {
    const isTurn = useModalTurn(isOpen, true);
    useLayoutEffect(() => void commits.push(isTurn));
    return null;
  }
  const queue = createModalQueue();
  const wrapper = ({ children }: PropsWithChildren) => (
    <ModalQueueContext value={queue}>{children}</ModalQueueContext>
  );
  const { rerender } = render(<Probe isOpen />, { wrapper });
  rerender(<Probe isOpen={false} />);
  // Drops the commits of the first opening, where true was correct, so that the next check sees
  // the reopening alone.
  commits.length = 0;
  rerender(<Probe isOpen />);
  expect(commits).not.toContain(true);
  act(() => jest.advanceTimersByTime(700));
  expect(commits.at(-1)).toBe(true);
});

import { act, render, screen } from '@testing-library/react-native';
import { useLayoutEffect, type PropsWithChildren } from 'react';
import { Modal as SystemModal } from 'react-native';
import { Modal, PageInFront } from './Modal';
import { createLine, Line, useTurn } from './modalLine';

jest.unmock('./modalLine');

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

test('of two that coincide the later waits until the first is gone; one within another doesn’t', () => {
  const { rerender, UNSAFE_getAllByType } = render(page(true, true));
  const shown = () =>
    UNSAFE_getAllByType(SystemModal).flatMap(({ props }) =>
      props.visible ? [props['aria-label'] as string] : [],
    );
  expect(shown()).toEqual(['Question']);
  rerender(page(false, true));
  expect(shown()).toEqual([]);
  act(() => jest.advanceTimersByTime(700));
  expect(shown()).toEqual(['Choice', 'Detail']);
  rerender(page(false, false));
  rerender(page(true, false));
  expect(shown()).toEqual([]); // the system is still putting the other one away
  act(() => jest.advanceTimersByTime(700));
  expect(shown()).toEqual(['Question']);
});

test('it leaves the screen with its page, and comes back with it', () => {
  const line = createLine();
  const over = (isInFront: boolean) => (
    <Line value={line}>
      <PageInFront value={isInFront}>
        <Modal label="Photo" />
      </PageInFront>
    </Line>
  );
  render(over(true));
  const isShown = () => screen.UNSAFE_getByType(SystemModal).props.visible as boolean;
  expect(isShown()).toBe(true);
  screen.rerender(over(false));
  expect(isShown()).toBe(false);
  act(() => jest.advanceTimersByTime(700));
  screen.rerender(over(true));
  expect(isShown()).toBe(true);
});

test('one that reopens while the system still closes it isn’t presented before that is over', () => {
  const commits: boolean[] = [];
  function Probe({ isOpen }: { isOpen: boolean }) {
    const isTurn = useTurn(isOpen, true);
    useLayoutEffect(() => void commits.push(isTurn));
    return null;
  }
  const line = createLine();
  const wrapper = ({ children }: PropsWithChildren) => <Line value={line}>{children}</Line>;
  const { rerender } = render(<Probe isOpen />, { wrapper });
  rerender(<Probe isOpen={false} />);
  commits.length = 0;
  rerender(<Probe isOpen />);
  expect(commits).not.toContain(true);
  act(() => jest.advanceTimersByTime(700));
  expect(commits.at(-1)).toBe(true);
});

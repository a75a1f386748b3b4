import { act, render } from '@testing-library/react-native';
import { Modal as SystemModal } from 'react-native';
import { Modal } from './Modal';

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

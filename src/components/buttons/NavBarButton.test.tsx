/*
 * Checks the header buttons through their accessible names, as a screen reader would find them.
 * The first test switches them off and on through the event bus and then re-renders them. The
 * others cover the avatar and the modal bar, whose greyed-out button stays active.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { View } from 'react-native';
import { notificationEventBus } from '@/platform/eventBus';
import { ModalNavBar } from './ModalNavBar';
import { NavBarButton } from './NavBarButton';

const setAllDisabled = (disabled: boolean) =>
  act(() => notificationEventBus.trigger('EVENT_UPDATE_NAV_BAR_BUTTON', disabled, 'any'));

test('the event disables all header buttons until their screen re-renders them', () => {
  const onPress = jest.fn();
  // Creates new elements on each call. Passing the same element again would let React skip the
  // render, and the override would stay.
  const renderButtons = () => (
    <View>
      <NavBarButton text="Save" onPress={onPress} />
      <NavBarButton aria-label="Search" icon={1} onPress={onPress} />
    </View>
  );
  const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
  render(renderButtons());

  setAllDisabled(true);
  press('Save');
  press('Search');
  expect(screen.getByRole('button', { name: 'Save' })).toBeDisabled();
  expect(onPress).not.toHaveBeenCalled();

  setAllDisabled(false);
  press('Search');
  expect(onPress).toHaveBeenCalledTimes(1);

  setAllDisabled(true);
  screen.rerender(renderButtons());
  press('Save');
  // One press of Search after enabling and one of Save after the re-render; the two presses while
  // disabled don't count.
  expect(onPress).toHaveBeenCalledTimes(2);
  // The button calls its callback without arguments, so the press event doesn't reach the screen.
  expect(onPress).toHaveBeenLastCalledWith();
});

test('shows the default avatar for a member without a photo, even if there is a text', () => {
  // The mere presence of the `avatar` prop selects the avatar, even when it is undefined. The text
  // then only names the button.
  render(<NavBarButton avatar={undefined} text="Menu" />);
  expect(screen.getByRole('button', { name: 'Menu' })).toBeOnTheScreen();
  expect(screen.queryByText('Menu')).toBeNull();
});

test('the greyed-out text button of ModalNavBar can still be pressed', () => {
  const onPressBack = jest.fn();
  const onPressSave = jest.fn();
  render(<ModalNavBar showBackButton rightButtonDisabled {...{ onPressBack, onPressSave }} />);
  fireEvent.press(screen.getByRole('button', { name: 'Close' }));
  fireEvent.press(screen.getByRole('button', { name: 'Done' }));
  expect(onPressBack).toHaveBeenCalledTimes(1);
  expect(onPressSave).toHaveBeenCalledTimes(1);
});

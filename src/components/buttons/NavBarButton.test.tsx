import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { View } from 'react-native';
import { notificationEventBus } from '@/platform/eventBus';
import { ModalNavBar } from './ModalNavBar';
import { NavBarButton } from './NavBarButton';

const tellAll = (disabled: boolean) =>
  act(() => notificationEventBus.trigger('EVENT_UPDATE_NAV_BAR_BUTTON', disabled, 'any'));

test('an event switches every header button until its screen draws it again', () => {
  const onPress = jest.fn();
  const buttons = () => (
    <View>
      <NavBarButton text="Save" onPress={onPress} />
      <NavBarButton aria-label="Search" icon={1} onPress={onPress} />
    </View>
  );
  const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
  render(buttons());

  tellAll(true);
  press('Save');
  press('Search');
  expect(screen.getByRole('button', { name: 'Save' })).toBeDisabled();
  expect(onPress).not.toHaveBeenCalled();

  tellAll(false);
  press('Search');
  expect(onPress).toHaveBeenCalledTimes(1);

  tellAll(true);
  screen.rerender(buttons());
  press('Save');
  expect(onPress).toHaveBeenCalledTimes(2);
  expect(onPress).toHaveBeenLastCalledWith();
});

test('a member without a photo has an avatar button, and it wins over a text', () => {
  render(<NavBarButton avatar={undefined} text="Menu" />);
  expect(screen.getByRole('button', { name: 'Menu' })).toBeOnTheScreen();
  expect(screen.queryByText('Menu')).toBeNull();
});

test('the greyed text button of a modal page can be pressed', () => {
  const onPressBack = jest.fn();
  const onPressSave = jest.fn();
  render(<ModalNavBar showBackButton rightButtonDisabled {...{ onPressBack, onPressSave }} />);
  fireEvent.press(screen.getByRole('button', { name: 'Close' }));
  fireEvent.press(screen.getByRole('button', { name: 'Done' }));
  expect(onPressBack).toHaveBeenCalledTimes(1);
  expect(onPressSave).toHaveBeenCalledTimes(1);
});

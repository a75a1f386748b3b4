import { fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { showAdTrackingPrompt } from '@/platform/adTracking';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { createAppStore } from '@/store';
import { AdTrackingModalContainer } from './AdTrackingModalContainer';

jest.mock('@/platform/adTracking', () => ({
  showAdTrackingPrompt: jest.fn(async () => 'denied'),
}));

test.each(['Let’s go', 'Close'])('“%s” shows the system’s prompt and closes the page', (name) => {
  const { store } = createAppStore();
  const goBack = jest.fn();
  const props = { navigation: { goBack } } as unknown as ScreenProps<'AdTrackingModal'>;
  render(
    <Provider store={store}>
      <AdTrackingModalContainer {...props} />
    </Provider>,
  );
  fireEvent.press(screen.getByRole('button', { name }));
  expect(showAdTrackingPrompt).toHaveBeenCalledTimes(1);
  expect(store.getState().util.hasSeenAdTrackingModal).toBe(true);
  expect(goBack).toHaveBeenCalledTimes(1);
  jest.mocked(showAdTrackingPrompt).mockClear();
});

/*
 * Checks that both buttons of the tracking page behave alike: one press shows the prompt once and
 * goes back once, but the store's flag changes only after the prompt is answered. The store and
 * the page are real, while the platform's prompt is mocked.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { showAdTrackingPrompt, type AdTrackingStatus } from '@/platform/adTracking';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { createAppStore } from '@/store';
import { AdTrackingModalContainer } from './AdTrackingModalContainer';

jest.mock('@/platform/adTracking', () => ({ showAdTrackingPrompt: jest.fn() }));

test.each(['Let’s go', 'Close'])(
  '“%s” shows the system’s prompt and closes the page, but full-screen ads wait for the answer',
  async (name) => {
    let answer: (status: AdTrackingStatus) => void = () => {};
    // The promise stays pending until the test calls `answer`. The reset clears the calls counted
    // in the previous case, so that each case can expect exactly one.
    jest
      .mocked(showAdTrackingPrompt)
      .mockReset()
      .mockReturnValue(new Promise((resolve) => (answer = resolve)));
    const { store, restored } = createAppStore();
    await restored;
    const goBack = jest.fn();
    const props = { navigation: { goBack } } as unknown as ScreenProps<'AdTrackingModal'>;
    render(
      <Provider store={store}>
        <AdTrackingModalContainer {...props} />
      </Provider>,
    );
    fireEvent.press(screen.getByRole('button', { name }));
    expect(showAdTrackingPrompt).toHaveBeenCalledTimes(1);
    expect(goBack).toHaveBeenCalledTimes(1);
    const areAdsAllowed = () => store.getState().util.hasSeenAdTrackingModal;
    expect(areAdsAllowed()).toBe(false);
    answer('denied');
    // The page sets the flag in a `finally` behind this promise, so it changes slightly later, and
    // for 'denied' too.
    await waitFor(() => expect(areAdsAllowed()).toBe(true));
  },
);

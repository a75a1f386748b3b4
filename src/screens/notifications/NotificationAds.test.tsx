/*
 * Renders the ads with a mocked banner component and checks that the member's setting decides
 * whether the banner is rendered.
 */
import { act, render } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { LB } from '@/components/ads/LB';
import { deviceStore } from '@/platform/stores/deviceStore';
import { createAppStore } from '@/store';
import { NotificationAds } from './NotificationAds';

jest.mock('@/components/ads/LB', () => ({ LB: jest.fn(() => null) }));

test.each([true, false])(
  'shows a banner only if the member’s setting for ads is on: %p',
  async (showAds) => {
    // Consent is stored in both cases, so that only the setting differs.
    await deviceStore.setItem('consent', '{"status":1}');
    const { store } = createAppStore();
    store.dispatch({ type: 'SET_SHOW_ADS', data: showAds });
    jest.mocked(LB).mockClear();
    render(
      <Provider store={store}>
        <NotificationAds notificationIds={[]} />
      </Provider>,
    );
    // Lets the consent promise settle; until then, no banner is rendered.
    await act(async () => {});
    expect(jest.mocked(LB).mock.calls.length > 0).toBe(showAds);
  },
);

/*
 * Runs the consent hook against a real store, with consent given and the system's tracking status
 * mocked. Both cases must end with the question marked as seen and no page opened.
 */
import { renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { getAdTrackingStatus } from '@/platform/adTracking';
import { goTo } from '@/services/navigation/goTo';
import { createAppStore } from '@/store';
import { useAdConsent } from './useAdConsent';

jest.mock('@/platform/adTracking', () => ({ getAdTrackingStatus: jest.fn() }));
jest.mock('@/services/consent/QVConsent', () => ({
  QVConsent: { getConsentStatus: async () => true },
}));
jest.mock('@/services/navigation/goTo', () => ({ goTo: jest.fn() }));
// Runs the callback at once, without waiting for a page.
jest.mock('@/services/navigation/openOnPage', () => ({
  openOnPage: (open: () => unknown) => open(),
}));

test.each([
  ['before home opened', 'denied'],
  ['before the question was due', 'not-determined'],
] as const)(
  'allows full-screen ads without asking if the member refused tracking in the settings %s',
  async (_, firstStatus) => {
    // The hook reads 'denied' on its first call and stops there, or reads 'not-determined',
    // prepares to ask, and finds 'denied' when it checks again just before opening the page.
    jest.mocked(getAdTrackingStatus).mockResolvedValueOnce(firstStatus).mockResolvedValue('denied');
    const { store, restored } = createAppStore();
    await restored;
    store.dispatch({ type: 'SET_AUTO_LOGGED_IN', data: true });
    const wrapper = ({ children }: { children: ReactNode }) => (
      <Provider store={store}>{children}</Provider>
    );
    renderHook(useAdConsent, { wrapper });
    await waitFor(() => expect(store.getState().util.hasSeenAdTrackingModal).toBe(true));
    expect(goTo).not.toHaveBeenCalled();
  },
);

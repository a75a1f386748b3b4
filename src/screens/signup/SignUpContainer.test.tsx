/*
 * Renders the sign-up form with a real store and replaces navigation, analytics and legal parts
 * with inert stubs. It then fires both field changes inside one act call and checks that neither
 * value overwrites the other.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { createAppStore } from '@/store';
import { SignUpContainer } from './SignUpContainer';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useNavigation: () => ({ setOptions: () => {} }),
  // Without params the container falls back to onboardingIndex 1.
  useRoute: () => ({}),
}));
jest.mock('@/services/analytics/QVAnalytics', () => ({ QVAnalytics: { event: () => {} } }));
jest.mock('@/components/legal/LegalFooter', () => ({ LegalFooter: () => null }));
jest.mock('@/components/legal/useConsentBanner', () => ({ useConsentBanner: () => {} }));

jest.useFakeTimers();

test('accepts an email and a password that a password manager fills in together', () => {
  render(
    <Provider store={createAppStore().store}>
      <SignUpContainer />
    </Provider>,
  );
  const email = screen.getByLabelText('Email address');
  const password = screen.getByLabelText('Password');
  // Both events arrive before the page renders again.
  act(() => {
    // If changeField spread the rendered form instead of the latest state, the password change
    // would put back the empty email.
    fireEvent.changeText(email, 'ann@example.com');
    fireEvent.changeText(password, 'Demo#12345');
  });
  expect(screen.getByDisplayValue('ann@example.com')).toBeOnTheScreen();
  expect(screen.getByDisplayValue('Demo#12345')).toBeOnTheScreen();
});

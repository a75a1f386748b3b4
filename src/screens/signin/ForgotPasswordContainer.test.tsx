/*
 * Renders the page, presses the send button and checks that the confirmation reaches screen
 * readers in two ways: as a live region and as an announcement. Analytics, the route and the
 * store's action are replaced, so no request is sent.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';
import { ForgotPasswordContainer } from './ForgotPasswordContainer';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual<object>('@react-navigation/native'),
  // This address prefills the form, which can then be sent without typing.
  useRoute: () => ({ params: { email: 'ann@example.com' } }),
  useNavigation: () => ({ setOptions: jest.fn() }),
}));
jest.mock('@/services/analytics/trackScreen', () => ({ trackScreen: jest.fn() }));
jest.mock('@/services/analytics/QVAnalytics', () => ({ QVAnalytics: { event: jest.fn() } }));
jest.mock('@/store', () => ({
  ...jest.requireActual<object>('@/store'),
  useActions: () => ({ resetPassword: async () => {} }),
}));

test('screen readers read that the email has been sent', async () => {
  // Set up before the render, so it records the call that an effect makes after sending.
  const announce = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions');
  render(<ForgotPasswordContainer />);
  fireEvent.press(screen.getByRole('button', { name: 'Send reset link' }));
  const text = 'We’ve sent an email to ann@example.com.';
  // Waits for the text, which appears only after `resetPassword` has resolved.
  expect(await screen.findByText(text)).toHaveProp('accessibilityLiveRegion', 'polite');
  expect(announce).toHaveBeenCalledWith(text, expect.anything());
});

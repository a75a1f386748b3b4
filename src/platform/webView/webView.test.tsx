import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { WebView } from '.';

const page: ComponentProps<typeof WebView> = {
  url: 'https://product.example',
  scriptBeforeContent: '',
  securedOrigin: 'https://product.example',
  onOtherApp: () => {},
  onPage: () => {},
  loading: <></>,
  failure: () => <></>,
};
const view = () => screen.UNSAFE_getByType('WebView' as never);

test('a page that the phone has ended is there again', () => {
  render(<WebView {...page} />);
  const first = view();
  fireEvent(view(), 'renderProcessGone');
  expect(view() === first).toBe(false);
});

test.each([
  ['iOS', { isTopFrame: true }],
  ['Android, which doesn’t tell the frame', {}],
])('a link to another app leaves the page as it is: %s', (_system, frame) => {
  const onOtherApp = jest.fn();
  render(<WebView {...page} onOtherApp={onOtherApp} />);
  const isLoaded = (url: string): unknown =>
    fireEvent(view(), 'shouldStartLoadWithRequest', { url, ...frame });
  expect(isLoaded('https://product.example/faq')).toBe(true);
  expect(isLoaded('mailto:june@example.com')).toBe(false);
  expect(onOtherApp.mock.calls).toEqual([['mailto:june@example.com']]);
});

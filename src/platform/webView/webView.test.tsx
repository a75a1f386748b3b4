import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { WebView } from '.';

const page: ComponentProps<typeof WebView> = {
  url: 'https://product.example',
  scriptBeforeContent: '',
  securedOrigin: 'https://product.example',
  onNextPage: () => {},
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

test('a link on to the site’s next page leaves this one as it is; an address that the site itself changes does not', () => {
  const onNextPage = jest.fn();
  render(<WebView {...page} onNextPage={onNextPage} />);
  const isLoaded = (path: string, navigationType = 'click'): unknown =>
    fireEvent(view(), 'shouldStartLoadWithRequest', { url: page.url + path, navigationType });
  expect(isLoaded('/rest/', 'other')).toBe(true);
  fireEvent(view(), 'load', { nativeEvent: { url: `${page.url}/rest/`, title: 'Rest' } });
  expect(isLoaded('/rest/#naps')).toBe(true);
  expect(isLoaded('/sent', 'formsubmit')).toBe(true);
  expect(isLoaded('/naps')).toBe(false);
  expect(onNextPage.mock.calls).toEqual([[`${page.url}/naps`]]);
});

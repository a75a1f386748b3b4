/*
 * Tests which requests the phone version of `WebView` loads itself and which it hands to a
 * callback. Each test renders it with the props in `page`, replaces the callbacks it observes, and
 * fires the native view's events by hand. The order of events matters: until a 'load' event has
 * set the loaded URL, no request counts as a tapped link.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { WebView } from '.';

const page: ComponentProps<typeof WebView> = {
  url: 'https://product.example',
  scriptBeforeContent: '',
  siteOrigin: 'https://product.example',
  onSiteLink: () => {},
  onOtherAppLink: () => {},
  onInsecureLink: () => {},
  onPageLoaded: () => {},
  loadingIndicator: <></>,
  renderError: () => <></>,
};
/**
 * Searches the tree at each call, because a stored instance would be outdated once the view has
 * been replaced.
 */
const view = () => screen.UNSAFE_getByType('WebView' as never);

test('replaces the view when the system has ended its process', () => {
  render(<WebView {...page} />);
  const first = view();
  fireEvent(view(), 'renderProcessGone');
  // The event raises `crashCount` from 0 to 1. This is the view's `key`, so React mounts a new
  // instance instead of updating the first.
  expect(view() === first).toBe(false);
});

test.each([
  ['iOS', { isTopFrame: true }],
  ['Android, without `isTopFrame`', {}],
])('passes links to other apps on instead of loading them: %s', (_system, frame) => {
  const onOtherApp = jest.fn();
  render(<WebView {...page} onOtherAppLink={onOtherApp} />);
  // `fireEvent` returns what the handler returns, which here is the decision whether to load the
  // URL.
  const shouldLoad = (url: string): unknown =>
    fireEvent(view(), 'shouldStartLoadWithRequest', { url, ...frame });
  // Loads although it is on the site, because no page has loaded yet that a link could have been
  // tapped on.
  expect(shouldLoad('https://product.example/faq')).toBe(true);
  expect(shouldLoad('mailto:june@example.com')).toBe(false);
  expect(onOtherApp.mock.calls).toEqual([['mailto:june@example.com']]);
});

test('passes tapped links to other pages of the site on, but loads redirects, anchors and forms', () => {
  const onNextPage = jest.fn();
  render(<WebView {...page} onSiteLink={onNextPage} />);
  const shouldLoad = (path: string, navigationType = 'click'): unknown =>
    fireEvent(view(), 'shouldStartLoadWithRequest', { url: page.url + path, navigationType });
  expect(shouldLoad('/rest/', 'other')).toBe(true);
  // From here on, '/rest/' is the loaded page with which the following requests are compared.
  fireEvent(view(), 'load', { nativeEvent: { url: `${page.url}/rest/`, title: 'Rest' } });
  // Without the part after '#', both URLs are equal, so this is an anchor on the same page.
  expect(shouldLoad('/rest/#naps')).toBe(true);
  // Another page of the site, but 'formsubmit' isn't a click. Handing it on as a link would lose
  // the submitted form.
  expect(shouldLoad('/sent', 'formsubmit')).toBe(true);
  expect(shouldLoad('/naps')).toBe(false);
  expect(onNextPage.mock.calls).toEqual([[`${page.url}/naps`]]);
});

test('passes links to unencrypted pages on, which phones refuse to load', () => {
  const onInsecureLink = jest.fn();
  const onOtherAppLink = jest.fn();
  const handlers = { onInsecureLink, onOtherAppLink };
  // With this origin, the page in `url` is itself outside the site, and so are both clinic URLs.
  // An `http:` URL on the site's own origin wouldn't be refused.
  render(<WebView {...page} {...handlers} siteOrigin="http://localhost:4000" />);
  const shouldLoad = (url: string): unknown =>
    fireEvent(view(), 'shouldStartLoadWithRequest', { url, navigationType: 'click' });
  // A redirect: there is no page to return to yet.
  expect(shouldLoad('http://clinic.example')).toBe(false);
  expect(onOtherAppLink.mock.calls).toEqual([['http://clinic.example']]);

  // Sets the loaded URL, so the next `http:` request goes to `onInsecureLink` and no longer to
  // `onOtherAppLink`.
  fireEvent(view(), 'load', { nativeEvent: { url: page.url, title: 'Rest' } });
  expect(shouldLoad('http://clinic.example/visit')).toBe(false);
  expect(onInsecureLink.mock.calls).toEqual([['http://clinic.example/visit']]);
  // The same address over `https:` loads in the view: only the scheme made the difference.
  expect(shouldLoad('https://clinic.example/visit')).toBe(true);
});

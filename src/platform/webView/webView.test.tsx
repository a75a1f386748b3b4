import { fireEvent, render, screen } from '@testing-library/react-native';
import { WebView } from '.';

test.each([
  ['iOS', { isTopFrame: true }],
  ['Android, which doesn’t tell the frame', {}],
])('a link to another app leaves the page as it is: %s', (_system, frame) => {
  const onOtherApp = jest.fn();
  render(
    <WebView
      url="https://product.example"
      scriptBeforeContent=""
      securedOrigin="https://product.example"
      onOtherApp={onOtherApp}
      onTitle={() => {}}
      loading={<></>}
      failure={() => <></>}
    />,
  );
  const view = screen.UNSAFE_getByType('WebView' as never);
  const isLoaded = (url: string): unknown =>
    fireEvent(view, 'shouldStartLoadWithRequest', { url, ...frame });
  expect(isLoaded('https://product.example/faq')).toBe(true);
  expect(isLoaded('mailto:june@example.com')).toBe(false);
  expect(onOtherApp.mock.calls).toEqual([['mailto:june@example.com']]);
});

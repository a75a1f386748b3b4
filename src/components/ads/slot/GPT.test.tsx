/*
 * Exercises the ad slot without a web view: the page view is replaced by a mock that renders
 * nothing, and the tests call the handlers it was given as if a page had posted a message or
 * navigated. The effect is then read from the props of the latest render, or from the spies for
 * callbacks and links.
 */
import { act, render } from '@testing-library/react-native';
import { createRef } from 'react';
import { Linking } from 'react-native';
import { AdPageView } from './AdPageView';
import { GPT, type GPTHandle } from './GPT';

jest.mock('./AdPageView', () => ({ AdPageView: jest.fn(() => null) }));

/**
 * Reads the newest props on each use, because every render passes new handlers and possibly a new
 * style. Something must have been rendered first.
 */
const getPageProps = () => jest.mocked(AdPageView).mock.lastCall![0];
const postMessage = (message: unknown) =>
  act(() => getPageProps().onMessage(JSON.stringify(message)));
const slotProps = { adUnitId: 'u', adUnitSize: [['fluid']] };

test('takes the size of its ad, and keeps it when a later response is empty', () => {
  const slotRenderEnded = jest.fn();
  render(<GPT {...slotProps} slotRenderEnded={slotRenderEnded} />);
  postMessage({ width: 10, height: 250 });
  expect(getPageProps().style).toEqual({ width: '100%', height: 250 });
  // A size of [0, 0] is ignored because at least one side must be non-zero, and text that isn't
  // JSON counts as an empty message, so the height stays 250.
  postMessage({ slotRenderEnded: { isEmpty: true, size: [0, 0] } });
  act(() => getPageProps().onMessage('no JSON'));
  expect(getPageProps().style).toEqual({ width: '100%', height: 250 });
  expect(slotRenderEnded.mock.calls).toEqual([[{ isEmpty: true, size: [0, 0] }]]);
  postMessage({ slotRenderEnded: { size: [300, 82] } });
  expect(getPageProps().style).toEqual({ width: 300, height: 82 });
});

test('opens only the last of two URLs in quick succession', () => {
  jest.useFakeTimers();
  const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue();
  render(<GPT {...slotProps} />);
  getPageProps().onNavigate('https://ads.example/click');
  // One millisecond short of the 300 ms delay, so the first URL is still pending when the second
  // one cancels its timer.
  jest.advanceTimersByTime(299);
  getPageProps().onNavigate('https://shop.example');
  jest.advanceTimersByTime(300);
  expect(openURL.mock.calls).toEqual([['https://shop.example']]);
  jest.useRealTimers();
});

test('refreshAd rebuilds the page from the current props', () => {
  const handle = createRef<GPTHandle>();
  const { rerender } = render(<GPT ref={handle} {...slotProps} backgroundColor="#111111" />);
  rerender(<GPT ref={handle} {...slotProps} backgroundColor="#eeeeee" />);
  // The HTML is state built on the first render, so a new colour alone doesn't change it.
  expect(getPageProps().html).toContain('#111111');
  act(() => handle.current?.refreshAd());
  expect(getPageProps().html).toContain('#eeeeee');
});

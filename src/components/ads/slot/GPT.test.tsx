import { act, render } from '@testing-library/react-native';
import { createRef } from 'react';
import { Linking } from 'react-native';
import { AdPageView } from './AdPageView';
import { GPT, type GPTHandle } from './GPT';

jest.mock('./AdPageView', () => ({ AdPageView: jest.fn(() => null) }));

const page = () => jest.mocked(AdPageView).mock.lastCall![0];
const tell = (message: unknown) => act(() => page().onMessage(JSON.stringify(message)));
const slot = { adUnitId: 'u', adUnitSize: [['fluid']] };

test('it is as large as its ad, and empty ones don’t shrink it', () => {
  const slotRenderEnded = jest.fn();
  render(<GPT {...slot} slotRenderEnded={slotRenderEnded} />);
  tell({ width: 10, height: 250 });
  expect(page().style).toEqual({ width: '100%', height: 250 });
  tell({ slotRenderEnded: { isEmpty: true, size: [0, 0] } });
  act(() => page().onMessage('no JSON'));
  expect(page().style).toEqual({ width: '100%', height: 250 });
  expect(slotRenderEnded.mock.calls).toEqual([[{ isEmpty: true, size: [0, 0] }]]);
  tell({ slotRenderEnded: { size: [300, 82] } });
  expect(page().style).toEqual({ width: 300, height: 82 });
});

test('of two addresses in a row the last one opens', () => {
  jest.useFakeTimers();
  const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  render(<GPT {...slot} />);
  page().onLeave('https://ads.example/click');
  jest.advanceTimersByTime(299);
  page().onLeave('https://shop.example');
  jest.advanceTimersByTime(300);
  expect(openURL.mock.calls).toEqual([['https://shop.example']]);
  jest.useRealTimers();
});

test('another ad is asked for with the values of now', () => {
  const handle = createRef<GPTHandle>();
  const { rerender } = render(<GPT ref={handle} {...slot} backgroundColor="#111111" />);
  rerender(<GPT ref={handle} {...slot} backgroundColor="#eeeeee" />);
  expect(page().html).toContain('#111111');
  act(() => handle.current?.refreshAd());
  expect(page().html).toContain('#eeeeee');
});

/*
 * Tests the sponsored row with a mock in place of its ad slot, which draws nothing and records its
 * props. The tests play the ad server by calling the recorded `slotRenderEnded` themselves. An ad
 * unit is put into `QVConfig` before each test, and the original config is restored afterwards.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { QVConfig } from '@/config/QVConfig';
import { ExpertQA } from './ExpertQA';
import { GPT } from './slot/GPT';

jest.mock('./slot/GPT', () => ({ GPT: jest.fn(() => null) }));
const getSlotProps = () => jest.mocked(GPT).mock.lastCall![0];

const addAdExclusion = jest.fn();
const renderRow = (show = true) => (
  <ExpertQA show={show} customTargeting={['tea']} addAdExclusion={addAdExclusion} />
);

const { config } = QVConfig;
beforeEach(() => {
  jest.spyOn(console, 'error').mockImplementation();
  QVConfig.config = { ...config, nativeAdUnitID: '/sponsors' };
});
afterEach(() => void (QVConfig.config = config));

test('renders nothing with `show` off, without an ad, or without an ad unit', () => {
  render(renderRow(false));
  expect(screen.toJSON()).toBeNull();
  screen.rerender(renderRow());
  expect(getSlotProps()).toMatchObject({
    adUnitId: '/sponsors',
    adUnitTargeting: { sm_status: ['tea'], theme: ['light'] },
  });
  act(() => getSlotProps().slotRenderEnded?.({ isEmpty: true }));
  expect(screen.toJSON()).toBeNull();

  // The original config has no native ad unit. This needs a fresh render, because the previous
  // instance stays hidden after its empty ad.
  QVConfig.config = config;
  render(renderRow());
  expect(screen.toJSON()).toBeNull();
});

test('deleting the ad hides the row and excludes the ad from later requests', () => {
  jest.useFakeTimers();
  render(renderRow());
  fireEvent.press(screen.getByRole('button', { name: 'Delete' }));
  expect(addAdExclusion.mock.calls).toEqual([['closed']]);
  act(() => jest.advanceTimersByTime(700));
  expect(screen.toJSON()).toBeNull();
  jest.useRealTimers();
});

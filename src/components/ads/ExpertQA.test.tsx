import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { QVConfig } from '@/config/QVConfig';
import { ExpertQA } from './ExpertQA';
import { GPT } from './slot/GPT';

jest.mock('./slot/GPT', () => ({ GPT: jest.fn(() => null) }));
const slot = () => jest.mocked(GPT).mock.lastCall![0];

const addAdExclusion = jest.fn();
const row = (show = true) => (
  <ExpertQA show={show} customTargeting={['tea']} addAdExclusion={addAdExclusion} />
);

const { config } = QVConfig;
beforeEach(() => {
  jest.spyOn(console, 'error').mockImplementation(); // outside a build the swiping kit misses its compiler
  QVConfig.config = { ...config, nativeAdUnitID: '/sponsors' };
});
afterEach(() => void (QVConfig.config = config));

test('takes no room without a unit, for members without ads, and when there is nothing to show', () => {
  render(row(false));
  expect(screen.toJSON()).toBeNull();
  screen.rerender(row());
  expect(slot()).toMatchObject({
    adUnitId: '/sponsors',
    adUnitTargeting: { sm_status: ['tea'], theme: ['light'] },
  });
  act(() => slot().slotRenderEnded?.({ isEmpty: true }));
  expect(screen.toJSON()).toBeNull();

  QVConfig.config = config;
  render(row());
  expect(screen.toJSON()).toBeNull();
});

test('a sponsor who is deleted is left out from then on', () => {
  jest.useFakeTimers();
  render(row());
  fireEvent.press(screen.getByRole('button', { name: 'Delete' }));
  expect(addAdExclusion.mock.calls).toEqual([['closed']]);
  act(() => jest.advanceTimersByTime(700));
  expect(screen.toJSON()).toBeNull();
  jest.useRealTimers();
});

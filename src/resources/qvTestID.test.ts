/*
 * Checks that `qvTestID` gives out props only while `devMode` is on, by swapping the shared
 * `QVConfig.config` and putting it back afterwards.
 */
import { QVConfig } from '@/config/QVConfig';
import { qvTestID } from './qvTestID';

test('returns test IDs in developer mode only', () => {
  const { config } = QVConfig;
  expect(qvTestID('cta.next-btn')).toEqual({});
  // A changed copy replaces the config, so the object kept above still has its old values and can
  // be restored at the end.
  QVConfig.config = { ...config, devMode: true };
  // `toEqual` would reject an extra `accessibilityLabel`, so this expectation holds only where
  // `isAndroid` is false.
  expect(qvTestID('cta.next-btn')).toEqual({ testID: 'cta.next-btn', accessible: true });
  // Without an id the result is empty even in developer mode, so callers can pass an optional id
  // straight through.
  expect(qvTestID()).toEqual({});
  QVConfig.config = config;
});

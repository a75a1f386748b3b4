/*
 * Checks which targeting is sent to the ad service for combinations of consent and tracking
 * status. The request is mocked, and the test reads the body of its last call. Full targeting
 * needs consent status 1 plus "authorized" or "unavailable"; the other rows keep just the theme.
 */
import type { AdTrackingStatus } from '../adTracking';
import { deviceStore } from '../stores/deviceStore';
import { request } from '../request';
import { requestAd } from './requestAd';

// An empty object is enough, since requestAd then falls back to the house ad.
jest.mock('../request', () => ({ request: jest.fn(async () => new Response('{}')) }));
let mockTrackingStatus: AdTrackingStatus;
jest.mock('../adTracking', () => ({ getAdTrackingStatus: async () => mockTrackingStatus }));

const theme = { theme: 'dark' };
const diagnosis = { zrt_stage: 'vdriv' };

test.each([
  [1, 'authorized', { ...diagnosis, ...theme }],
  [1, 'unavailable', { ...diagnosis, ...theme }],
  [1, 'denied', theme],
  [1, 'not-determined', theme],
  [0, 'authorized', theme],
] as const)(
  'with the consent status %i and ad tracking %s, selects ads by %j',
  async (status, trackingStatus, targeting) => {
    await deviceStore.setItem('consent', JSON.stringify({ status }));
    mockTrackingStatus = trackingStatus;
    await requestAd({ unit: 'home', size: 'BANNER', targeting: { ...diagnosis, ...theme } });
    const body = jest.mocked(request).mock.lastCall?.[1]?.body;
    expect(JSON.parse(body as string).targeting).toEqual(targeting);
  },
);

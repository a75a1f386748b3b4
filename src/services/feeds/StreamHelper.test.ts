/*
 * Tests the helpers that format feed records, then the calls to the feed service, which run
 * against a test service started for each test. Members there are built from `initialState` with a
 * token from the service's store, and results are checked both through return values and through
 * the state and calls that the service recorded. Faults injected by path delay, hold or fail
 * requests. Analytics and error tracking are mocked, so that a test can tell which failures are
 * reported.
 */
import { initialState } from '@/store/user/initialState';
import { endFeedClients } from './feedClient';
import { readFeed } from './readFeed';
import { StreamHelper } from './StreamHelper';
import { startTestFeeds, waitUntil } from './testFeeds';
import type { ActivityGroup } from './types';

const mockEvent = jest.fn();
const mockNotify = jest.fn();
jest.mock('@/services/analytics/QVAnalytics', () => ({
  QVAnalytics: {
    // The wrapper delays access to `mockEvent`: Jest moves `jest.mock` above the imports, so the
    // factory can run before the constant is initialized.
    event: (...args: unknown[]) => mockEvent(...args),
    getUserProfileProperties: async () => ({ Age: 41 }),
  },
}));
jest.mock('@/services/analytics/QVErrorTracker', () => ({
  QVErrorTracker: { notify: (failure: unknown) => mockNotify(failure) },
}));
// Callbacks passed to this mock never run, so the tests end a session by calling `endFeedClients`
// themselves.
jest.mock('@/services/session/logOut', () => ({ onSessionEnd: jest.fn() }));
jest.mock('@/services/members/isBlocked', () => ({ isBlocked: () => false }));

const { getImageFromActivity, getTimeFromActivity, isTimeoutError, sanitizePermissions } =
  StreamHelper;

describe('activity display', () => {
  beforeEach(() => {
    jest.useFakeTimers({ now: new Date(2026, 1, 10, 12) });
  });
  afterEach(() => jest.useRealTimers());

  // Turns local time into a UTC string without its `Z`. The expected texts are local times, so the
  // cases hold in any time zone. Months count from 0: with `1`, the fake present is February 10,
  // 2026, at noon.
  const utc = (...local: [number, number, number, number, number]) =>
    new Date(...local).toISOString().replace('Z', '');
  // The weekday is used for less than six full days, counted from the current time and not from
  // midnight: February 4 at 12:01 PM is still "Wed", but two minutes earlier gets the date. The
  // year appears only in the case from the previous year.
  test.each([
    [{ time: utc(2026, 1, 10, 0, 30) }, '12:30 AM'],
    [{ time: utc(2026, 1, 9, 21, 5) }, 'Yesterday 9:05 PM'],
    [{ time: utc(2026, 1, 4, 12, 1) }, 'Wed 12:01 PM'],
    [{ time: utc(2026, 1, 4, 11, 59) }, 'Feb 4, 11:59 AM'],
    [{ time: utc(2025, 11, 30, 21, 5) }, 'Dec 30 2025, 9:05 PM'],
    [{ created_at: utc(2026, 1, 10, 9, 5), data: { level: 1 } }, '9:05 AM'],
    [{}, ''],
  ])('formats the time of %j', (record, text) => expect(getTimeFromActivity(record)).toBe(text));

  const [first, second] = ['/first.jpg', '/second.jpg'];
  const sized = { url: second, width: 4, height: 3 };
  test.each([
    [{ attachments: { images: [first], imagesWithData: [sized] } }, sized],
    [{ attachments: { images: [first], imagesWithData: [] } }, first],
    [{ data: { attachments: { images: [first] } } }, first],
    [{ object: 'see https://a.org/page and https://a.org/B.PNG?x=1' }, 'https://a.org/B.PNG?x=1'],
    [{ data: { text: 'https://a.org/png' } }, 'https://a.org/png'],
    [{ object: 'me@a.org or https://shop.png' }, null],
    [{}, null],
    [null, null],
  ])('finds the image of %j', (record, image) =>
    expect(getImageFromActivity(record)).toEqual(image),
  );
});

// The code is looked for in the message, as text or as an object. A `code` next to an ordinary
// message isn't enough.
test.each([
  [new Error('connect ETIMEDOUT 1.2.3.4'), true],
  [{ message: { code: 'ETIMEDOUT' } }, true],
  [{ code: 'ETIMEDOUT', message: 'Slow' }, false],
  [undefined, false],
])('isTimeoutError(%p) is %p', (failure, expected) =>
  expect(isTimeoutError(failure)).toBe(expected),
);

// The role keeps its code in both cases, but its badge fields only if `showBadge` is set. Missing
// permissions give an empty object.
test('sanitizePermissions keeps only the public permissions', () => {
  const badge = {
    hexColor: '#fff',
    badgeImageUrl: '/b',
    imageHeight: 1,
    imageWidth: 1,
    title: 'G',
  };
  const publicPermissions = { canBeReported: true, canOthersViewProfile: true, roleName: 'guide' };
  const permissions = { ...publicPermissions, canPinPosts: true, showAdminProfile: false };
  expect([
    sanitizePermissions(null),
    sanitizePermissions({ ...permissions, role: { code: 'a', ...badge } }),
    sanitizePermissions({ ...permissions, role: { code: 'a', showBadge: true, ...badge } }),
  ]).toEqual([
    {},
    { ...publicPermissions, role: { code: 'a' } },
    { ...publicPermissions, role: { code: 'a', showBadge: true, ...badge } },
  ]);
});

describe('StreamHelper', () => {
  let service: Awaited<ReturnType<typeof startTestFeeds>>;
  const member = () => ({
    ...initialState,
    oauthId: 'ann',
    streamToken: service.store.token('ann'),
    displayName: 'Ann',
    photos: ['/ann.jpg'],
    permissions: { roleName: 'verified_user', canPinPosts: false },
  });
  beforeEach(async () => {
    jest.clearAllMocks();
    service = await startTestFeeds('ann', 'bea');
  });
  afterEach(() => service.stop());

  const { updateUnreadNotificationCount, markNotificationsAsRead, markAllNotificationsAsRead } =
    StreamHelper;
  // After a failed request there is no page, so both counts are undefined.
  const fetchCounts = async () => {
    const page = await updateUnreadNotificationCount(member());
    return [page?.unseen, page?.unread];
  };

  test('counts notifications without marking them, marks them as read, and deletes them', async () => {
    for (const text of ['1', '2', '3']) {
      const post = service.store.addPost({ by: 'ann', group: { id: 'tea', name: 'Tea' }, text });
      service.store.addEmojiReaction('love', 'bea', { post: post.id });
    }
    // Fetching twice shows that counting changes nothing: a fetch that marked notifications as
    // seen would lower the second result.
    expect([await fetchCounts(), await fetchCounts()]).toEqual([
      [3, 3],
      [3, 3],
    ]);
    const client = service.getClient('ann');
    const { results } = await readFeed<ActivityGroup>(client, 'notification', undefined);
    // Marking one group as read lowers only `unread`, from 3 to 2. Deleting another group, neither
    // seen nor read, lowers both counts, to 2 and 1. Marking all as read then leaves `unseen` at
    // 2.
    await markNotificationsAsRead(member(), results[0]?.id ?? '');
    expect(await fetchCounts()).toEqual([3, 2]);
    await StreamHelper.deleteNotificationGroup(member(), results[1]);
    expect(await fetchCounts()).toEqual([2, 1]);
    await markAllNotificationsAsRead(member());
    expect(await fetchCounts()).toEqual([2, 0]);
    expect(updateUnreadNotificationCount({ ...member(), streamToken: '' })).toBeUndefined();
  });

  test('updateUser sends public data to the user record, and all data to the collection', async () => {
    const entry = () => service.store.state.collections['user-profile:ann']?.data;
    const { updateUser } = StreamHelper;
    // Both calls start together, and the later status has to win, so the entry and the last
    // request must contain "Off".
    await Promise.all([updateUser(member(), 'On', true), updateUser(member(), 'Off', true)]); // the first call creates the entry
    const publicData = { name: 'Ann', profileImage: '/ann.jpg', 'QVMatch:Status': 'Off' };
    expect(entry()).toMatchObject({
      ...publicData,
      Age: 41,
      permissions: { roleName: 'verified_user', canPinPosts: false },
      'Settings:Notifications:Groups': initialState.settings.pushEnabledForGroupsMarketing,
    });
    await updateUser({ ...member(), displayName: '', photos: [] }, 'On', true); // ignored: the profile isn't loaded yet
    const calls = await fetch(`${service.url}/control/calls?path=/feeds/api/v1.0/user`);
    // Skips the request of the first update. `more` has to be empty, which proves that the call
    // with the incomplete profile sent nothing. The exact comparison also shows that `Age` and
    // `canPinPosts` stay out of the user record.
    const [, last, ...more] = (await calls.json()) as { body: unknown }[];
    expect(last?.body).toEqual({
      data: {
        ...publicData,
        UserID: 'ann',
        'OS:PushStatus': true,
        permissions: { roleName: 'verified_user' },
      },
    });
    expect(more).toEqual([]);
    expect(mockNotify).not.toHaveBeenCalled();
  });

  test('updateUser sends and tracks nothing once the session has ended', async () => {
    const { updateUser } = StreamHelper;
    // Holding the collection request stops the first update halfway, after its user record was
    // written. The session thus ends while "On" is unfinished and "Off" hasn't been sent.
    await service.injectFault({ path: '/feeds/api/v1.0/collections', held: true });
    const updates = ['On', 'Off'].map((status) => updateUser(member(), status, true));
    await waitUntil(() => JSON.stringify(service.store.state.users.ann).includes('"On"'));
    endFeedClients();
    // The updates have to resolve while the fault is still active, so ending the session must
    // release them without an error.
    await Promise.all(updates);
    await service.clearFaults();
    const calls = await fetch(`${service.url}/control/calls?path=/feeds`);
    expect(JSON.stringify(await calls.json())).not.toContain('"Off"');
    expect(mockEvent).not.toHaveBeenCalled();
  });

  test('reports timeouts and other errors as different events', async () => {
    const { defaults } = service.getClient('ann').request;
    const { timeout } = defaults;
    // Shorter than the delay of 200 ms, so the first request times out. The old value is restored
    // before the second fault, so that status 500 is reported as an error of its own.
    defaults.timeout = 50;
    const path = '/feeds/api/v1.0/enrich/feed';
    await service.injectFault({ path, delay: 200 });
    expect(await fetchCounts()).toEqual([undefined, undefined]);
    defaults.timeout = timeout;
    await service.injectFault({ path, status: 500 });
    expect(await fetchCounts()).toEqual([undefined, undefined]);
    const details = { Type: 'Notifications Unread Count', ID: 'ann' };
    expect(mockEvent.mock.calls).toEqual([
      ['Stream:NetworkTimeout', details],
      ['Stream:NetworkError', details],
    ]);
    // Two requests failed, but only one failure may reach the error tracker.
    expect(mockNotify).toHaveBeenCalledTimes(1);
  });

  test('aborts requests when the session ends', async () => {
    const client = service.getClient('ann');
    const request = readFeed(client, 'user_private', undefined);
    endFeedClients();
    await expect(request).rejects.toThrow('canceled');
    // An ended client stays unusable, even for requests that start later. The next `getClient` has
    // to create a new one.
    await expect(readFeed(client, 'user_private', undefined)).rejects.toThrow('canceled');
    expect(service.getClient('ann')).not.toBe(client);
    expect(StreamHelper.client('')).toBeNull();
  });
});

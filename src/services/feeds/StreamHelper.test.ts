import { initialState } from '@/store/user/initialState';
import { endFeedClients } from './feedClient';
import { readFeed } from './readFeed';
import { StreamHelper } from './StreamHelper';
import { startTestFeeds } from './testFeeds';
import type { ActivityGroup } from './types';

const mockEvent = jest.fn();
const mockNotify = jest.fn();
jest.mock('@/services/analytics/QVAnalytics', () => ({
  QVAnalytics: {
    event: (...sent: unknown[]) => mockEvent(...sent),
    getUserProfileProperties: async () => ({ Age: 41 }),
  },
}));
jest.mock('@/services/analytics/QVErrorTracker', () => ({
  QVErrorTracker: { notify: (failure: unknown) => mockNotify(failure) },
}));
jest.mock('@/services/session/logOut', () => ({ onSessionEnd: jest.fn() }));
jest.mock('@/services/members/isBlocked', () => ({ isBlocked: () => false }));

const { getImageFromActivity, getTimeFromActivity, isTimeoutError, sanitizePermissions } =
  StreamHelper;

describe('what a card shows of a post', () => {
  beforeEach(() => {
    jest.useFakeTimers({ now: new Date(2026, 1, 10, 12) });
  });
  afterEach(() => jest.useRealTimers());

  const utc = (...local: [number, number, number, number, number]) =>
    new Date(...local).toISOString().replace('Z', '');
  test.each([
    [{ time: utc(2026, 1, 10, 0, 30) }, '12:30 AM'],
    [{ time: utc(2026, 1, 9, 21, 5) }, 'Yesterday 9:05 PM'],
    [{ time: utc(2026, 1, 4, 12, 1) }, 'Wed 12:01 PM'],
    [{ time: utc(2026, 1, 4, 11, 59) }, 'Feb 4, 11:59 AM'],
    [{ time: utc(2025, 11, 30, 21, 5) }, 'Dec 30 2025, 9:05 PM'],
    [{ created_at: utc(2026, 1, 10, 9, 5), data: { level: 1 } }, '9:05 AM'],
    [{}, ''],
  ])('the time of %j', (record, text) => expect(getTimeFromActivity(record)).toBe(text));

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
  ])('the picture of %j', (record, picture) =>
    expect(getImageFromActivity(record)).toEqual(picture),
  );
});

test.each([
  [new Error('connect ETIMEDOUT 1.2.3.4'), true],
  [{ message: { code: 'ETIMEDOUT' } }, true],
  [{ code: 'ETIMEDOUT', message: 'Slow' }, false],
  [undefined, false],
])('%p is a time-out: %p', (failure, expected) => expect(isTimeoutError(failure)).toBe(expected));

test('only some of a member’s rights are shown to everybody', () => {
  const badge = {
    hexColor: '#fff',
    badgeImageUrl: '/b',
    imageHeight: 1,
    imageWidth: 1,
    title: 'G',
  };
  const shown = { canBeReported: true, canOthersViewProfile: true, roleName: 'guide' };
  const rights = { ...shown, canPinPosts: true, showAdminProfile: false };
  expect([
    sanitizePermissions(null),
    sanitizePermissions({ ...rights, role: { code: 'a', ...badge } }),
    sanitizePermissions({ ...rights, role: { code: 'a', showBadge: true, ...badge } }),
  ]).toEqual([
    {},
    { ...shown, role: { code: 'a' } },
    { ...shown, role: { code: 'a', showBadge: true, ...badge } },
  ]);
});

describe('at the feed service', () => {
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
  const counts = async () => {
    const page = await updateUnreadNotificationCount(member());
    return [page?.unseen, page?.unread];
  };

  test('notifications are counted without marking them, marked and deleted', async () => {
    for (const text of ['1', '2', '3']) {
      const post = service.store.addPost({ by: 'ann', group: { id: 'tea', name: 'Tea' }, text });
      service.store.addFeeling('love', 'bea', { post: post.id });
    }
    expect([await counts(), await counts()]).toEqual([
      [3, 3],
      [3, 3],
    ]);
    const client = service.clientOf('ann');
    const { results } = await readFeed<ActivityGroup>(client, 'notification', undefined);
    await markNotificationsAsRead(member(), results[0]?.id ?? '');
    expect(await counts()).toEqual([3, 2]);
    await StreamHelper.deleteNotificationGroup(member(), results[1]);
    expect(await counts()).toEqual([2, 1]);
    await markAllNotificationsAsRead(member());
    expect(await counts()).toEqual([2, 0]);
    expect(updateUnreadNotificationCount({ ...member(), streamToken: '' })).toBeUndefined();
  });

  test('others learn of a member what stands beside posts, the service learns all', async () => {
    const entry = () => service.store.state.collections['user-profile:ann']?.data;
    const { updateUser } = StreamHelper;
    await Promise.all([updateUser(member(), 'On', true), updateUser(member(), 'Off', true)]); // the entry is new
    const common = { name: 'Ann', profileImage: '/ann.jpg', 'QVMatch:Status': 'Off' };
    expect(entry()).toMatchObject({
      ...common,
      Age: 41,
      permissions: { roleName: 'verified_user', canPinPosts: false },
      'Settings:Notifications:Groups': initialState.settings.pushEnabledForGroupsMarketing,
    });
    await updateUser({ ...member(), displayName: '', photos: [] }, 'On', true); // the profile is still to come
    const calls = await fetch(`${service.url}/control/calls?path=/feeds/api/v1.0/user`);
    const [, last, ...more] = (await calls.json()) as { body: unknown }[];
    expect(last?.body).toEqual({
      data: {
        ...common,
        UserID: 'ann',
        'OS:PushStatus': true,
        permissions: { roleName: 'verified_user' },
      },
    });
    expect(more).toEqual([]);
    expect(mockNotify).not.toHaveBeenCalled();
  });

  test('a slow service is told from one that fails', async () => {
    const { defaults } = service.clientOf('ann').request;
    const { timeout } = defaults;
    defaults.timeout = 50;
    const path = '/feeds/api/v1.0/enrich/feed';
    await service.order({ path, delay: 200 });
    expect(await counts()).toEqual([undefined, undefined]);
    defaults.timeout = timeout;
    await service.order({ path, status: 500 });
    expect(await counts()).toEqual([undefined, undefined]);
    const about = { Type: 'Notifications Unread Count', ID: 'ann' };
    expect(mockEvent.mock.calls).toEqual([
      ['Stream:NetworkTimeout', about],
      ['Stream:NetworkError', about],
    ]);
    expect(mockNotify).toHaveBeenCalledTimes(1);
  });

  test('nothing is read with a token once its session has ended', async () => {
    const client = service.clientOf('ann');
    const reading = readFeed(client, 'user_private', undefined);
    endFeedClients();
    await expect(reading).rejects.toThrow('canceled');
    await expect(readFeed(client, 'user_private', undefined)).rejects.toThrow('canceled');
    expect(service.clientOf('ann')).not.toBe(client);
    expect(StreamHelper.client('')).toBeNull();
  });
});

import { Alert } from 'react-native';
import type { DiscoverItem } from '@/lib/discoverItems';
import { notificationEventBus } from '@/platform/eventBus';
import { countPlayers, kitPlayer } from '@/platform/audio/testKit';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { setAppStore } from '@/services/session/appStore';
import { createAppStore } from '@/store/persistence';
import { QVAudio } from './QVAudio';

jest.useFakeTimers();

const { store, restored } = createAppStore();
const alert = jest.spyOn(Alert, 'alert').mockImplementation();
const event = jest.spyOn(QVAnalytics, 'event').mockImplementation();
const buttons = jest.fn();

const rain: DiscoverItem = {
  type: 'podcast',
  id: 'rain',
  link: 'https://sound.example/rain.mp3',
  title: 'Rain',
  listeningTime: 1800,
  date: '',
  time: '30:00',
};

beforeAll(async () => {
  setAppStore(store);
  await restored;
  notificationEventBus.on('EVENT_UPDATE_PODCAST_PLAYER_BUTTON', buttons);
});
beforeEach(() => {
  QVAudio.clearPlayer();
  store.dispatch({ type: 'USER_LOGOUT' });
  for (const level of ['log', 'debug'] as const) jest.spyOn(console, level).mockImplementation();
  jest.clearAllMocks();
});

const settled = () => jest.advanceTimersByTimeAsync(0);
const heard = (link = rain.link ?? '') => store.getState().discover.podcasts.played[link];

/** Playing from its beginning. */
async function listen(podcast = rain, seconds = 1800) {
  void QVAudio.initialize(podcast, true);
  await kitPlayer().load(seconds);
  await settled();
  return kitPlayer();
}
async function listenTo(second: number) {
  kitPlayer().currentTime = second;
  await jest.advanceTimersByTimeAsync(5000);
}

test('an episode goes on where it was left, however old the copy is that opens it', async () => {
  await listen();
  await listenTo(450);
  expect(heard()).toMatchObject({ currentTime: 450, playedTwentyFivePercent: false });
  expect(store.getState().discover.podcasts.nowPlaying).toBe(heard());
  kitPlayer().currentTime = 460;
  const other = { ...rain, link: 'https://sound.example/other.mp3' };
  await listen(other);

  void QVAudio.initialize({ ...rain, currentTime: 3 }, true);
  expect(Math.round(QVAudio.currentTime())).toBe(460_000);
  QVAudio.saveCurrentPodcastPosition(); // the app goes to the background while it loads
  await kitPlayer().load(1800);
  await settled();
  expect(kitPlayer()).toMatchObject({ currentTime: 460, paused: false });
  expect(heard()).toMatchObject({ currentTime: 460 });
  expect(event.mock.calls.filter(([name]) => name === 'Podcast:Played')).toHaveLength(2);
});

test('what a lock screen does shows in the app, and waiting for a slow line is no pause', async () => {
  const kit = await listen();
  expect(buttons).toHaveBeenLastCalledWith(true, expect.objectContaining({ link: rain.link }));
  await kit.wait();
  expect(QVAudio.isPlaying()).toBe(true);
  kit.currentTime = 63;
  kit.pause();
  await settled();
  expect(QVAudio.isPlaying()).toBe(false);
  expect(buttons).toHaveBeenLastCalledWith(false, expect.objectContaining({ link: rain.link }));
  expect(heard()).toMatchObject({ currentTime: 63 });
});

test('a finished episode begins anew, and tells its quarters again', async () => {
  const quarters = () =>
    event.mock.calls.flatMap(([name, details]) =>
      name === 'Podcast:Progress' ? [(details as { listenPercent: number }).listenPercent] : [],
    );
  const kit = await listen();
  await listenTo(180);
  expect(quarters()).toEqual([]);
  await QVAudio.seek(1_440_000);
  await listenTo(1445);
  expect(quarters()).toEqual([25, 50, 75]);
  await listenTo(1450);
  expect(quarters()).toHaveLength(3);
  await kit.finish();
  expect(heard()).toMatchObject({ currentTime: 1800, playedSeventyFivePercent: false });

  QVAudio.clearPlayer();
  const again = await listen();
  expect(again).toMatchObject({ currentTime: 0, paused: false });
  await listenTo(500);
  expect(quarters()).toEqual([25, 50, 75, 25]);
});

test('a missing recording is told of at the second failure, and keeps its place', async () => {
  await listen();
  await listenTo(720);
  QVAudio.clearPlayer();

  const before = countPlayers();
  const opened = QVAudio.initialize(rain, true);
  await kitPlayer().breakOff();
  await settled();
  expect([countPlayers() - before, alert.mock.calls]).toEqual([2, []]);
  await jest.advanceTimersByTimeAsync(15_000); // the second one never answers
  await opened;
  const [title, , choices] = alert.mock.lastCall ?? [];
  expect([title, choices?.map(({ text }) => text)]).toEqual([
    'Podcast isn’t responding.',
    ['Cancel', 'Retry'],
  ]);
  expect([QVAudio.isBuffering(), heard()?.currentTime]).toEqual([false, 720]);

  choices?.[1]?.onPress?.();
  await kitPlayer().load(1800);
  await settled();
  expect(kitPlayer()).toMatchObject({ currentTime: 720, paused: false });
});

test.each([
  ['from there at the next press', 3000, () => QVAudio.play()],
  ['where the slider is moved to', 2000, () => QVAudio.seek(2_000_000)],
])('what breaks off goes on %s', async (_case, second, goOn) => {
  const kit = await listen();
  kit.currentTime = 3000;
  await kit.wait();
  await kit.breakOff();
  kit.currentTime = 0;
  expect(alert).toHaveBeenCalledTimes(1);
  alert.mock.lastCall?.[2]?.[0]?.onPress?.();
  expect(buttons).toHaveBeenLastCalledWith(false, expect.anything());
  QVAudio.saveCurrentPodcastPosition();

  void goOn();
  expect(kitPlayer()).not.toBe(kit);
  await kitPlayer().load(4000);
  await settled();
  expect(kitPlayer()).toMatchObject({ currentTime: second, paused: false });
});

test('an episode that was left, or whose member is gone, doesn’t come back', async () => {
  void QVAudio.initialize(rain, true);
  const kit = kitPlayer();
  QVAudio.clearPlayer();
  const before = countPlayers();
  await kit.breakOff();
  await jest.advanceTimersByTimeAsync(60_000);
  expect([countPlayers() - before, QVAudio.podcast, heard()]).toEqual([0, undefined, undefined]);
  expect(buttons).toHaveBeenLastCalledWith(false, null);
});

test('the slider sets where it begins, as long as it loads', async () => {
  void QVAudio.initialize(rain, true);
  await QVAudio.seek(90_000);
  await kitPlayer().load(1800);
  await settled();
  expect(kitPlayer().currentTime).toBe(90);
  await QVAudio.skipBackward();
  await expect(QVAudio.seek(1_800_001)).rejects.toThrow('shorter');
  expect(heard()).toMatchObject({ currentTime: 75 });
});

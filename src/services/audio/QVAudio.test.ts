import { Alert, DeviceEventEmitter } from 'react-native';
import type { DiscoverItem } from '@/lib/discoverItems';
import { notificationEventBus } from '@/platform/eventBus';
import { countVoices, kitPlayer } from '@/platform/audio/testKit';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { setAppStore } from '@/services/session/appStore';
import { onSessionEnd } from '@/services/session/logOut';
import { createAppStore } from '@/store/persistence';
import { QVAudio } from './QVAudio';

jest.mock('@/services/session/logOut', () => ({ onSessionEnd: jest.fn() }));
const whenSessionEnds = jest.mocked(onSessionEnd).mock.calls.map(([end]) => end);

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
  await kitPlayer().hear(second);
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

  const before = kitPlayer().loads;
  const opened = QVAudio.initialize(rain, true);
  await kitPlayer().breakOff();
  await settled();
  expect([kitPlayer().loads - before, alert.mock.calls]).toEqual([2, []]);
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

  const before = kit.loads;
  void goOn();
  expect(kit.loads - before).toBe(1);
  await kitPlayer().load(4000);
  await settled();
  expect(kitPlayer()).toMatchObject({ currentTime: second, paused: false });
});

test('an episode that was left, or whose member is gone, doesn’t come back', async () => {
  void QVAudio.initialize(rain, true);
  const kit = kitPlayer();
  QVAudio.clearPlayer();
  const before = kit.loads;
  await kit.breakOff();
  await jest.advanceTimersByTimeAsync(60_000);
  expect([kit.loads - before, QVAudio.podcast, heard()]).toEqual([0, undefined, undefined]);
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

test('there is one voice, each press counts once, and after a log-out nothing is heard', async () => {
  await listen();
  const other = { ...rain, link: 'https://sound.example/other.mp3', image: '' };
  await listen(other);
  expect(countVoices()).toBe(1);
  expect(heard(other.link)).toMatchObject({ currentTime: 0 });
  kitPlayer().pressHeadset();
  expect(countVoices()).toBe(0);
  kitPlayer().pressHeadset();
  expect(countVoices()).toBe(1);

  whenSessionEnds.forEach((end) => end());
  kitPlayer().pressHeadset();
  await settled();
  expect([countVoices(), kitPlayer().lockScreen?.title]).toEqual([0, '']);
});

test('another episode that is only opened stays silent', async () => {
  await listen();
  void QVAudio.initialize({ ...rain, link: 'https://sound.example/other.mp3' }, false);
  await kitPlayer().load(1800);
  await settled();
  expect(countVoices()).toBe(0);
});

test('what a headset began anew after the end goes on where it was paused', async () => {
  const kit = await listen();
  await kit.finish();
  kit.currentTime = 0;
  kit.pressHeadset();
  await listenTo(100);
  QVAudio.pause();
  await settled();
  await QVAudio.play();
  expect(kit).toMatchObject({ currentTime: 100, paused: false });
});

test('when the phone doesn’t find a place, the time goes on as it is heard', async () => {
  const kit = await listen();
  jest.spyOn(kit, 'seekTo').mockRejectedValueOnce(new Error('No such place'));
  await expect(QVAudio.seek(900_000)).rejects.toThrow('No such place');
  await listenTo(50);
  expect(QVAudio.currentTime()).toBe(50_000);
});

test('after the end the slider moves in silence', async () => {
  const kit = await listen();
  await kit.finish();
  await QVAudio.seek(60_000);
  await settled();
  expect([countVoices(), kit.currentTime]).toEqual([0, 60]);
});

test.each([true, false])(
  'without headphones nothing goes on, nor begins (loaded: %s)',
  async (isLoaded) => {
    if (isLoaded) await listen();
    else void QVAudio.initialize(rain, true);
    DeviceEventEmitter.emit('headphonesGone');
    await kitPlayer().load(1800);
    await settled();
    expect(countVoices()).toBe(0);
  },
);

test('a wait for the line shows, and what then fails leaves the place where it was moved to', async () => {
  const kit = await listen();
  expect(QVAudio.isBuffering()).toBe(false);
  await QVAudio.seek(900_000);
  await kit.wait();
  expect(QVAudio.isBuffering()).toBe(true);
  kit.currentTime = 0;
  await kit.breakOff();
  expect(heard()).toMatchObject({ currentTime: 900 });
});

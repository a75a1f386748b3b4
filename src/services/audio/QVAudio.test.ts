/*
 * Drives the podcast player through a fake audio backend, with the real store behind it, and
 * checks playback position, saved progress, player button events, alerts and analytics. A test
 * usually opens an episode, completes its loading by hand, moves or breaks the fake player, and
 * then reads the store or the spies. The player, the store and the spies are shared by the tests,
 * so each test starts by closing the episode, signing out and clearing recorded calls. Player
 * positions and stored progress are in seconds, whereas `seek` and `currentTime` of `QVAudio` use
 * milliseconds.
 */
import { Alert } from 'react-native';
import type { DiscoverItem } from '@/lib/discoverItems';
import { notificationEventBus } from '@/platform/eventBus';
import { countPlaying, getNewestPlayer } from '@/platform/audio/testExpoAudio';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { setAppStore } from '@/services/session/appStore';
import { onSessionEnd } from '@/services/session/logOut';
import { createAppStore } from '@/store/persistence';
import { QVAudio } from './QVAudio';

jest.mock('@/services/session/logOut', () => ({ onSessionEnd: jest.fn() }));
/**
 * QVAudio registers its listener while it is imported. The callbacks are copied here because
 * `clearAllMocks` in `beforeEach` erases the recorded calls.
 */
const sessionEndListeners = jest.mocked(onSessionEnd).mock.calls.map(([end]) => end);

jest.useFakeTimers();

const { store, restored } = createAppStore();
const alert = jest.spyOn(Alert, 'alert').mockImplementation();
const event = jest.spyOn(QVAnalytics, 'event').mockImplementation();
const onButtonUpdate = jest.fn();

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
  notificationEventBus.on('EVENT_UPDATE_PODCAST_PLAYER_BUTTON', onButtonUpdate);
});
beforeEach(() => {
  // Closing the player saves its progress and triggers a button update, so it comes before the
  // sign-out and before the recorded calls are cleared.
  QVAudio.clearPlayer();
  store.dispatch({ type: 'USER_LOGOUT' });
  for (const level of ['log', 'debug'] as const) jest.spyOn(console, level).mockImplementation();
  jest.clearAllMocks();
});

const flushPromises = () => jest.advanceTimersByTimeAsync(0);
const getPlayed = (link = rain.link ?? '') => store.getState().discover.podcasts.played[link];

/** Starts to play an episode from the beginning. */
async function startPlaying(podcast = rain, seconds = 1800) {
  // Not awaited, because the promise stays pending until the recording is loaded, which happens in
  // the next step.
  void QVAudio.initialize(podcast, true);
  await getNewestPlayer().load(seconds);
  await flushPromises();
  return getNewestPlayer();
}
async function playUntil(second: number) {
  await getNewestPlayer().playUntil(second);
}

test('an episode continues where it was left, even if it is opened with outdated data', async () => {
  await startPlaying();
  await playUntil(450);
  // 450 of 1800 seconds is exactly 25 percent, and a milestone counts only once it is exceeded.
  expect(getPlayed()).toMatchObject({ currentTime: 450, playedTwentyFivePercent: false });
  expect(store.getState().discover.podcasts.nowPlaying).toBe(getPlayed());
  // No progress event follows this change. The 460 seconds reach the store because opening another
  // episode first saves the current one.
  getNewestPlayer().currentTime = 460;
  const other = { ...rain, link: 'https://sound.example/other.mp3' };
  await startPlaying(other);

  // The stored 460 seconds take precedence over the outdated 3 seconds passed here.
  void QVAudio.initialize({ ...rain, currentTime: 3 }, true);
  expect(Math.round(QVAudio.currentTime())).toBe(460_000);
  // Must change nothing: progress is saved only in the `ready` state, since the new player isn't
  // at its start position yet.
  QVAudio.saveCurrentPodcastPosition(); // the app goes to the background during loading
  await getNewestPlayer().load(1800);
  await flushPromises();
  expect(getNewestPlayer()).toMatchObject({ currentTime: 460, paused: false });
  expect(getPlayed()).toMatchObject({ currentTime: 460 });
  // One event for each episode's first start. Resuming at 460 seconds sends none, because the
  // event requires a position that rounds to 0.
  expect(event.mock.calls.filter(([name]) => name === 'Podcast:Played')).toHaveLength(2);
});

test('shows a pause from the lock screen in the app, but not a pause for buffering', async () => {
  const player = await startPlaying();
  expect(onButtonUpdate).toHaveBeenLastCalledWith(
    true,
    expect.objectContaining({ link: rain.link }),
  );
  await player.wait();
  expect(QVAudio.isPlaying()).toBe(true);
  player.currentTime = 63;
  player.pause();
  await flushPromises();
  expect(QVAudio.isPlaying()).toBe(false);
  expect(onButtonUpdate).toHaveBeenLastCalledWith(
    false,
    expect.objectContaining({ link: rain.link }),
  );
  expect(getPlayed()).toMatchObject({ currentTime: 63 });
});

test('a finished episode starts from the beginning, and reports its progress again', async () => {
  const getReportedPercents = () =>
    event.mock.calls.flatMap(([name, details]) =>
      name === 'Podcast:Progress' ? [(details as { listenPercent: number }).listenPercent] : [],
    );
  const player = await startPlaying();
  await playUntil(180);
  expect(getReportedPercents()).toEqual([]);
  // 1440 of 1800 seconds is 80 percent, so the next progress update passes all three milestones at
  // once.
  await QVAudio.seek(1_440_000);
  await playUntil(1445);
  expect(getReportedPercents()).toEqual([25, 50, 75]);
  await playUntil(1450);
  expect(getReportedPercents()).toHaveLength(3);
  await player.finish();
  // The end resets the milestones but saves the full 1800 seconds. The next load sees a position
  // within a second of the end and starts at 0.
  expect(getPlayed()).toMatchObject({ currentTime: 1800, playedSeventyFivePercent: false });

  QVAudio.clearPlayer();
  const replayed = await startPlaying();
  expect(replayed).toMatchObject({ currentTime: 0, paused: false });
  // 500 of 1800 seconds is about 28 percent, which passes only the first milestone again.
  await playUntil(500);
  expect(getReportedPercents()).toEqual([25, 50, 75, 25]);
});

// Whether a failure is retried silently depends on a flag that outlives the episode and isn't
// reset between tests. The two failures here flip it twice, which leaves it as it was for later
// tests.
test('a missing recording shows an alert at the second failure, and keeps its position', async () => {
  await startPlaying();
  await playUntil(720);
  QVAudio.clearPlayer();

  const before = getNewestPlayer().loads;
  const opened = QVAudio.initialize(rain, true);
  await getNewestPlayer().fail();
  await flushPromises();
  expect([getNewestPlayer().loads - before, alert.mock.calls]).toEqual([2, []]);
  await jest.advanceTimersByTimeAsync(15_000); // the second attempt gets no response
  // Resolves although loading failed: `load` handles the failure itself, and doesn't wait for the
  // retry.
  await opened;
  const [title, , choices] = alert.mock.lastCall ?? [];
  expect([title, choices?.map(({ text }) => text)]).toEqual([
    'Podcast isn’t responding.',
    ['Cancel', 'Retry'],
  ]);
  expect([QVAudio.isBuffering(), getPlayed()?.currentTime]).toEqual([false, 720]);

  choices?.[1]?.onPress?.();
  await getNewestPlayer().load(1800);
  await flushPromises();
  expect(getNewestPlayer()).toMatchObject({ currentTime: 720, paused: false });
});

test.each([
  ['at the same position when the member taps play', 3000, () => QVAudio.play()],
  ['at a new position when the member moves the slider', 2000, () => QVAudio.seek(2_000_000)],
])('after a playback error, continues %s', async (_case, second, resume) => {
  const player = await startPlaying();
  player.currentTime = 3000;
  await player.wait();
  await player.fail();
  // The position was remembered when the error arrived, so a player that falls back to 0
  // afterwards must not affect it, nor may the save below.
  player.currentTime = 0;
  expect(alert).toHaveBeenCalledTimes(1);
  alert.mock.lastCall?.[2]?.[0]?.onPress?.();
  expect(onButtonUpdate).toHaveBeenLastCalledWith(false, expect.anything());
  QVAudio.saveCurrentPodcastPosition();

  const loadsBefore = player.loads;
  void resume();
  expect(player.loads - loadsBefore).toBe(1);
  // Longer than both expected positions, as a position at or past the end would restart the
  // episode at 0. With the slider, the chosen 2000 seconds differ from the saved 3000, so the
  // saved position doesn't replace them.
  await getNewestPlayer().load(4000);
  await flushPromises();
  expect(getNewestPlayer()).toMatchObject({ currentTime: second, paused: false });
});

test('ignores errors of an episode that was closed', async () => {
  void QVAudio.initialize(rain, true);
  const player = getNewestPlayer();
  QVAudio.clearPlayer();
  const loadsBefore = player.loads;
  // The failed load no longer belongs to the current episode, so it must cause neither a retry nor
  // a saved position.
  await player.fail();
  await jest.advanceTimersByTimeAsync(60_000);
  expect([player.loads - loadsBefore, QVAudio.podcast, getPlayed()]).toEqual([
    0,
    undefined,
    undefined,
  ]);
  expect(onButtonUpdate).toHaveBeenLastCalledWith(false, null);
});

test('the slider sets the start position while the episode loads', async () => {
  void QVAudio.initialize(rain, true);
  // During loading this only changes the start position. It differs from the episode's initial 0,
  // so the saved position doesn't override it.
  await QVAudio.seek(90_000);
  await getNewestPlayer().load(1800);
  await flushPromises();
  expect(getNewestPlayer().currentTime).toBe(90);
  await QVAudio.skipBackward();
  // One millisecond beyond the end. The rejection comes before the player is moved, so the 75
  // seconds reached by skipping back from 90 remain.
  await expect(QVAudio.seek(1_800_001)).rejects.toThrow('shorter');
  expect(getPlayed()).toMatchObject({ currentTime: 75 });
});

test('plays one episode at a time, handles each tap once, and is silent after sign-out', async () => {
  await startPlaying();
  const other = { ...rain, link: 'https://sound.example/other.mp3', image: '' };
  await startPlaying(other);
  expect(countPlaying()).toBe(1);
  expect(getPlayed(other.link)).toMatchObject({ currentTime: 0 });
  getNewestPlayer().pressHeadset();
  expect(countPlaying()).toBe(0);
  getNewestPlayer().pressHeadset();
  expect(countPlaying()).toBe(1);

  // Ending the session unloads the player without saving, and a headset must not be able to revive
  // it.
  sessionEndListeners.forEach((endSession) => endSession());
  getNewestPlayer().pressHeadset();
  await flushPromises();
  expect([countPlaying(), getNewestPlayer().lockScreen?.title]).toEqual([0, '']);
});

test('opening another episode without playing it stops the current one', async () => {
  await startPlaying();
  void QVAudio.initialize({ ...rain, link: 'https://sound.example/other.mp3' }, false);
  await getNewestPlayer().load(1800);
  await flushPromises();
  expect(countPlaying()).toBe(0);
});

test('a finished episode that was restarted by a headset continues where it was paused', async () => {
  const player = await startPlaying();
  await player.finish();
  player.currentTime = 0;
  player.pressHeadset();
  await playUntil(100);
  QVAudio.pause();
  await flushPromises();
  await QVAudio.play();
  expect(player).toMatchObject({ currentTime: 100, paused: false });
});

test('keeps the current position if a seek fails', async () => {
  const player = await startPlaying();
  // Only the next seek fails. The episode stays `ready`, so its position is still read from the
  // player.
  jest.spyOn(player, 'seekTo').mockRejectedValueOnce(new Error('No such place'));
  await expect(QVAudio.seek(900_000)).rejects.toThrow('No such place');
  await playUntil(50);
  expect(QVAudio.currentTime()).toBe(50_000);
});

test('seeking in a finished episode does not start it', async () => {
  const player = await startPlaying();
  await player.finish();
  await QVAudio.seek(60_000);
  await flushPromises();
  expect([countPlaying(), player.currentTime]).toEqual([0, 60]);
});

test('shows buffering, and keeps the new position if playback then fails', async () => {
  const player = await startPlaying();
  expect(QVAudio.isBuffering()).toBe(false);
  await QVAudio.seek(900_000);
  await player.wait();
  expect(QVAudio.isBuffering()).toBe(true);
  // Here the player falls back to 0 before the error arrives. Progress is saved once more on an
  // error, so the position read at that moment must still be the 900 seconds of the seek.
  player.currentTime = 0;
  await player.fail();
  expect(getPlayed()).toMatchObject({ currentTime: 900 });
});

import type { DiscoverItem } from '@/lib/discoverItems';
import { openAudio, type AudioError, type AudioPlayer } from '@/platform/audio';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { notificationEventBus } from '@/platform/eventBus';
import { deviceStore } from '@/platform/stores/deviceStore';
import { isStoreShared } from '@/platform/stores/ownership';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { actions, appStore } from '@/services/session/appStore';
import { onSessionEnd } from '@/services/session/logOut';
import type { PlayedPodcast, StoreState } from '@/store';
import { setLoadedPlayer } from './loadedPlayer';
import { trackListening, trackProgress, reportError } from './podcastAnalytics';

const { PODCASTS } = analyticsEvents;
const { errors } = strings.podcasts;
const SKIP_MS = constants.PODCAST_SKIP_DURATION * 1000;
const SAVE_INTERVAL_MS = 5000;
/** An episode that was played to within this distance from its end counts as finished. */
const END_TOLERANCE_MS = 1000;

interface Episode {
  podcast: PlayedPodcast;
  player: AudioPlayer;
  /** `ready`: loaded, and at the start position. `failed`: loading failed. `broken`: playback failed after it was ready. */
  state: 'preparing' | 'ready' | 'failed' | 'broken';
  /** Where playback starts once the episode is ready. After a playback error, where it stopped. */
  startMs: number;
  /** Whether it plays as soon as it is ready. */
  shouldPlay: boolean;
  /** Whether the episode was reloaded because its playback had failed. */
  isRetry: boolean;
  isOnLockScreen: boolean;
}

let currentEpisode: Episode | undefined;
let lastSaveTime = 0;
/** Whether the last loading error was retried without an alert. If so, the next one shows an alert. */
let wasRetriedSilently = false;

/** Adds the member's listening progress from the store, since the caller's data may be outdated. */
function withProgress(podcast: DiscoverItem): PlayedPodcast {
  const playedPodcast = appStore().getState().discover.podcasts.played[podcast.link ?? ''];
  return {
    ...podcast,
    currentTime: playedPodcast?.currentTime ?? 0,
    playedTwentyFivePercent: playedPodcast?.playedTwentyFivePercent ?? false,
    playedFiftyPercent: playedPodcast?.playedFiftyPercent ?? false,
    playedSeventyFivePercent: playedPodcast?.playedSeventyFivePercent ?? false,
  };
}

/** Returns the saved position in seconds. In browsers, another tab may have changed it, so it is read from the device. */
async function getSavedPosition({ link = '', currentTime }: PlayedPodcast): Promise<number> {
  const savedState = isStoreShared ? await deviceStore.getItem('store.discover') : null;
  const discover = JSON.parse(savedState ?? 'null') as StoreState['discover'] | null;
  return discover?.podcasts.played[link]?.currentTime ?? currentTime;
}

const getPositionMs = ({ state, startMs, player }: Episode): number =>
  state === 'ready' ? player.currentTime() : startMs;

function saveProgress(): void {
  if (currentEpisode?.state !== 'ready') return;
  currentEpisode.podcast = {
    ...currentEpisode.podcast,
    currentTime: Math.round(getPositionMs(currentEpisode) / 1000),
  };
  actions().updatePodcastPlaybackInfo(currentEpisode.podcast);
}

function onProgress(): void {
  if (!currentEpisode || Date.now() - lastSaveTime < SAVE_INTERVAL_MS) return;
  lastSaveTime = Date.now();
  const duration = currentEpisode.player.duration();
  if (duration > 0)
    currentEpisode.podcast = trackProgress(
      currentEpisode.podcast,
      getPositionMs(currentEpisode) / duration,
    );
  currentEpisode.isRetry = false; // playback works again, so the next error is retried as well
  saveProgress();
}

const updateButtons = (isPlaying: boolean) =>
  notificationEventBus.trigger(
    'EVENT_UPDATE_PODCAST_PLAYER_BUTTON',
    isPlaying,
    currentEpisode?.podcast ?? null,
  );

/** Called when playback starts or stops. */
function onPlaying(isPlaying: boolean): void {
  if (!currentEpisode) return;
  if (isPlaying) {
    if (Math.round(getPositionMs(currentEpisode) / 1000) === 0)
      trackListening('PLAYED', currentEpisode.podcast);
    if (!currentEpisode.isOnLockScreen) showOnLockScreen(currentEpisode);
    lastSaveTime = Date.now();
  } else {
    saveProgress();
  }
  QVErrorTracker.leaveBreadcrumb(isPlaying ? PODCASTS.PLAYED : PODCASTS.PAUSED);
  updateButtons(isPlaying);
}

function onEnded(): void {
  if (!currentEpisode) return;
  currentEpisode.podcast = {
    ...currentEpisode.podcast,
    playedTwentyFivePercent: false,
    playedFiftyPercent: false,
    playedSeventyFivePercent: false,
  };
  saveProgress();
  updateButtons(false);
  trackListening('COMPLETE', currentEpisode.podcast);
  QVErrorTracker.leaveBreadcrumb(PODCASTS.COMPLETE);
}

/** After a playback error, the next tap loads the episode again, at the same position. */
function onError(failure: AudioError): void {
  if (!currentEpisode) return;
  markAsBroken(currentEpisode);
  reportError(failure, currentEpisode.podcast);
  void QVAlerts.showAlert(errors.playTitle, errors.invalidURLmessage);
}

function markAsBroken(episode: Episode): void {
  saveProgress();
  episode.startMs = getPositionMs(episode);
  episode.state = 'broken';
}

function showOnLockScreen(episode: Episode): void {
  const { title, author: artist, image } = episode.podcast;
  const { skipForward, skipBackward } = QVAudio;
  const ignoreErrors = (seeking: Promise<void>) => void seeking.catch(() => {}); // the position just stays the same
  episode.isOnLockScreen = true;
  episode.player.showOnLockScreen({
    title,
    artist,
    image,
    play: () => void play(),
    pause,
    skipForward: () => ignoreErrors(skipForward()),
    skipBackward: () => ignoreErrors(skipBackward()),
    seek: (target) => ignoreErrors(seek(target)),
  });
}

function unload(): void {
  if (!currentEpisode) return;
  QVErrorTracker.leaveBreadcrumb(PODCASTS.DESTROYING);
  const { player } = currentEpisode;
  currentEpisode = undefined;
  player.destroy();
  QVErrorTracker.leaveBreadcrumb(PODCASTS.DESTROYED);
  updateButtons(false);
}

type LoadOptions = Partial<Pick<Episode, 'startMs' | 'shouldPlay' | 'isRetry'>>;

/** Loads an episode, and closes the previous one. Later events of the previous one are ignored. */
async function load(podcast: PlayedPodcast, options: LoadOptions): Promise<void> {
  saveProgress();
  unload();
  const episode: Episode = {
    podcast,
    player: openAudio(podcast.link ?? '', {
      onPlaying,
      onProgress,
      onEnded,
      onError,
    }),
    state: 'preparing',
    startMs: podcast.currentTime * 1000,
    shouldPlay: false,
    isRetry: false,
    isOnLockScreen: false,
    ...options,
  };
  currentEpisode = episode;
  notificationEventBus.trigger('EVENT_SHOW_PODCAST_PLAYER_BUTTON');
  QVErrorTracker.leaveBreadcrumb(PODCASTS.PREPARING);
  try {
    await episode.player.prepare();
    const savedPosition = await getSavedPosition(podcast).catch(() => podcast.currentTime);
    if (currentEpisode !== episode) return;
    // If the caller or the member has chosen another start position, the saved one doesn't replace it.
    if (episode.startMs === podcast.currentTime * 1000) episode.startMs = savedPosition * 1000;
    await seekToStart(episode);
  } catch (failure) {
    if (currentEpisode !== episode) return;
    episode.state = 'failed';
    reportError(failure as AudioError, podcast);
    retryOrShowAlert(episode, failure as AudioError);
    return;
  }
  if (currentEpisode !== episode) return;
  QVErrorTracker.leaveBreadcrumb(PODCASTS.PREPARED);
  episode.state = 'ready';
  saveProgress();
  if (episode.shouldPlay) await play();
}

/**
 * Seeks to the start position, and again if the member moves the slider meanwhile. A finished episode starts from the beginning.
 */
async function seekToStart(episode: Episode): Promise<void> {
  const duration = episode.player.duration();
  for (let position = 0; position !== episode.startMs;) {
    if (duration > 0 && episode.startMs >= duration - END_TOLERANCE_MS) episode.startMs = 0;
    position = episode.startMs;
    await episode.player.seek(position);
  }
}

/** Loads the episode again with a new player, at the same position. */
const reload = ({ podcast, startMs, shouldPlay }: Episode, options: LoadOptions = {}) =>
  load(podcast, { startMs, shouldPlay, ...options });

function retryOrShowAlert(episode: Episode, { err }: AudioError): void {
  const retry = () => {
    if (currentEpisode === episode) void reload(episode);
  };
  if (err === 'invalidpath') {
    void QVAlerts.showAlert(errors.invalidURLtitle, errors.invalidURLmessage);
    return;
  }
  wasRetriedSilently = !wasRetriedSilently;
  if (wasRetriedSilently) retry();
  else QVAlerts.showAlertWithRetry(errors.bufferingTitle, errors.bufferingMessage, retry);
}

async function play(): Promise<void> {
  QVErrorTracker.leaveBreadcrumb(PODCASTS.PLAYING);
  const episode = currentEpisode;
  if (!episode) return;
  episode.shouldPlay = true;
  if (episode.state === 'failed' || episode.state === 'broken') await reload(episode);
  if (episode.state !== 'ready') return;
  try {
    await episode.player.play();
  } catch (failure) {
    if (currentEpisode !== episode) return;
    reportError(failure as AudioError, episode.podcast);
    markAsBroken(episode);
    if (!episode.isRetry) await reload(episode, { isRetry: true });
    else QVAlerts.showAlertWithRetry(errors.playTitle, errors.playMessage, () => void play());
  }
}

function pause(): void {
  if (!currentEpisode) return;
  currentEpisode.shouldPlay = false;
  currentEpisode.player.pause();
}

async function seek(target: number): Promise<void> {
  const episode = currentEpisode;
  if (!episode) throw new Error('There is no podcast');
  const duration = episode.player.duration();
  const newPosition = Math.max(0, Math.round(target));
  if (duration > 0 && newPosition > duration) throw new Error('The podcast is shorter');
  if (episode.state !== 'ready') {
    episode.startMs = newPosition;
    if (episode.state === 'broken') await play(); // loads the episode again, at the new position
    return;
  }
  QVErrorTracker.leaveBreadcrumb(PODCASTS.SEEKING);
  await episode.player.seek(newPosition);
  if (currentEpisode !== episode) return;
  saveProgress();
  QVErrorTracker.leaveBreadcrumb(PODCASTS.SEEKED);
}

const skip = (direction: number) => seek(QVAudio.currentTime() + direction * SKIP_MS);

/**
 * The app's only podcast player. It is independent of screens. When the lock screen, a headset or a phone call controls it, it
 * emits the same events as for the app's own controls. No other code updates the listening progress.
 */
export const QVAudio = {
  get podcast(): PlayedPodcast | undefined {
    return currentEpisode?.podcast;
  },
  /** Whether it is loading or buffering. */
  isBuffering: (): boolean =>
    currentEpisode?.state === 'preparing' ||
    (currentEpisode?.state === 'ready' && currentEpisode.player.isBuffering()),
  isPlaying: (): boolean => currentEpisode?.state === 'ready' && currentEpisode.player.isPlaying(),
  /** In milliseconds, like the parameter of `seek`. */
  currentTime: (): number => (currentEpisode ? getPositionMs(currentEpisode) : 0),
  /** In milliseconds. -1 if it isn't known yet. */
  duration: (): number => currentEpisode?.player.duration() ?? -1,

  /** Loads an episode and closes the previous one. Starts at `start` (in milliseconds), or else where the member left off. */
  initialize: (podcast: DiscoverItem, autoPlay: boolean, start?: number): Promise<void> =>
    load(withProgress(podcast), {
      shouldPlay: autoPlay,
      ...(start !== undefined && { startMs: start }),
    }),
  play,
  pause,
  /** Seeks to a position in milliseconds. Rejects if the episode is shorter. */
  seek,
  skipForward: (): Promise<void> => skip(1),
  skipBackward: (): Promise<void> => skip(-1),

  saveCurrentPodcastPosition: saveProgress,
  clearPlayer(): void {
    saveProgress();
    unload();
  },
};

setLoadedPlayer(QVAudio); // for code that uses the player only if this module is already loaded
onSessionEnd(unload);

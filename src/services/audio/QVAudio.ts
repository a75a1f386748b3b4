import type { DiscoverItem } from '@/lib/discoverItems';
import { openAudio, type AudioFailure, type AudioPlayer } from '@/platform/audio';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { notificationEventBus } from '@/platform/eventBus';
import { deviceStore } from '@/platform/stores/deviceStore';
import { isShared } from '@/platform/stores/ownership';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { actions, appStore } from '@/services/session/appStore';
import { onSessionEnd } from '@/services/session/logOut';
import type { PlayedPodcast, StoreState } from '@/store';
import { setLoadedPlayer } from './loadedPlayer';
import { reportListening, reportProgress, reportTrouble } from './reports';

const { PODCASTS } = analyticsEvents;
const { errors } = strings.podcasts;
const SKIP = constants.PODCAST_SKIP_DURATION * 1000;
const TICK = 5000;
/** A recording that was heard up to here was heard to its end. */
const END = 1000;

interface Episode {
  podcast: PlayedPodcast;
  player: AudioPlayer;
  /**
   * `ready` from the moment the place is found again where the member stopped. `failed`: it couldn't be loaded. `broken`: it
   * was ready, and then broke off.
   */
  state: 'preparing' | 'ready' | 'failed' | 'broken';
  /** Milliseconds. Until it is ready, that is where it will begin. */
  start: number;
  /** Plays as soon as it is ready. */
  isWanted: boolean;
  /** It was loaded because its former player had broken off. */
  isSecondTry: boolean;
  isOnLockScreen: boolean;
}

let loaded: Episode | undefined;
/** When the place was last kept. */
let keptAt = 0;
/** One failed try is passed over in silence, the next one is told, and so on. */
let showBufferingError = false;

/** Whatever the caller's copy says: the store knows how far it was heard. */
function asHeard(podcast: DiscoverItem): PlayedPodcast {
  const heard = appStore().getState().discover.podcasts.played[podcast.link ?? ''];
  return {
    ...podcast,
    currentTime: heard?.currentTime ?? 0,
    playedTwentyFivePercent: heard?.playedTwentyFivePercent ?? false,
    playedFiftyPercent: heard?.playedFiftyPercent ?? false,
    playedSeventyFivePercent: heard?.playedSeventyFivePercent ?? false,
  };
}

/** In seconds. Another tab of the browser may have played it since: the device is told at once. */
async function placeKept({ link = '', currentTime }: PlayedPodcast): Promise<number> {
  const saved = isShared ? await deviceStore.getItem('store.discover') : null;
  const discover = JSON.parse(saved ?? 'null') as StoreState['discover'] | null;
  return discover?.podcasts.played[link]?.currentTime ?? currentTime;
}

const position = ({ state, start, player }: Episode): number =>
  state === 'ready' ? player.currentTime() : start;

function save(): void {
  if (loaded?.state !== 'ready') return;
  loaded.podcast = { ...loaded.podcast, currentTime: Math.round(position(loaded) / 1000) };
  actions().updatePodcastPlaybackInfo(loaded.podcast);
}

function onProgress(): void {
  if (!loaded || Date.now() - keptAt < TICK) return;
  keptAt = Date.now();
  const length = loaded.player.duration();
  if (length > 0) loaded.podcast = reportProgress(loaded.podcast, position(loaded) / length);
  loaded.isSecondTry = false;
  save();
}

const tellButtons = (isPlaying: boolean) =>
  notificationEventBus.trigger(
    'EVENT_UPDATE_PODCAST_PLAYER_BUTTON',
    isPlaying,
    loaded?.podcast ?? null,
  );

function onPlaying(isPlaying: boolean): void {
  if (!loaded) return;
  if (isPlaying) {
    if (Math.round(position(loaded) / 1000) === 0) reportListening('PLAYED', loaded.podcast);
    if (!loaded.isOnLockScreen) showOnLockScreen(loaded);
    keptAt = Date.now();
  } else {
    save();
  }
  QVErrorTracker.leaveBreadcrumb(isPlaying ? PODCASTS.PLAYED : PODCASTS.PAUSED);
  tellButtons(isPlaying);
}

function onEnded(): void {
  if (!loaded) return;
  loaded.podcast = {
    ...loaded.podcast,
    playedTwentyFivePercent: false,
    playedFiftyPercent: false,
    playedSeventyFivePercent: false,
  };
  save();
  tellButtons(false);
  reportListening('COMPLETE', loaded.podcast);
  QVErrorTracker.leaveBreadcrumb(PODCASTS.COMPLETE);
}

/** What broke off goes on with a new player: at the next press, from where it was. */
function onError(failure: AudioFailure): void {
  if (!loaded) return;
  giveUp(loaded);
  reportTrouble(failure, loaded.podcast);
  void QVAlerts.showAlert(errors.playTitle, errors.invalidURLmessage);
}

function giveUp(episode: Episode): void {
  save();
  episode.start = position(episode);
  episode.state = 'broken';
}

function showOnLockScreen(episode: Episode): void {
  const { title, author: artist, image } = episode.podcast;
  const { skipForward, skipBackward } = QVAudio;
  const quietly = (move: Promise<void>) => void move.catch(() => {}); // refused: it stays where it is
  episode.isOnLockScreen = true;
  episode.player.showOnLockScreen({
    title,
    artist,
    image,
    play: () => void play(),
    pause,
    skipForward: () => quietly(skipForward()),
    skipBackward: () => quietly(skipBackward()),
    seek: (target) => quietly(seek(target)),
  });
}

function unload(): void {
  if (!loaded) return;
  QVErrorTracker.leaveBreadcrumb(PODCASTS.DESTROYING);
  const { player } = loaded;
  loaded = undefined;
  player.destroy();
  QVErrorTracker.leaveBreadcrumb(PODCASTS.DESTROYED);
  tellButtons(false);
}

type Wishes = Partial<Pick<Episode, 'start' | 'isWanted' | 'isSecondTry'>>;

/** What a player tells after another one has taken its place changes nothing. */
async function load(podcast: PlayedPodcast, wishes: Wishes): Promise<void> {
  save();
  unload();
  const episode: Episode = {
    podcast,
    player: openAudio(podcast.link ?? '', {
      onPlaying,
      onProgress,
      onEnded,
      onHeadphonesGone: pause,
      onError,
    }),
    state: 'preparing',
    start: podcast.currentTime * 1000,
    isWanted: false,
    isSecondTry: false,
    isOnLockScreen: false,
    ...wishes,
  };
  loaded = episode;
  notificationEventBus.trigger('EVENT_SHOW_PODCAST_PLAYER_BUTTON');
  QVErrorTracker.leaveBreadcrumb(PODCASTS.PREPARING);
  try {
    await episode.player.prepare();
    const place = await placeKept(podcast).catch(() => podcast.currentTime);
    if (loaded !== episode) return;
    if (episode.start === podcast.currentTime * 1000) episode.start = place * 1000;
    await findPlace(episode);
  } catch (failure) {
    if (loaded !== episode) return;
    episode.state = 'failed';
    reportTrouble(failure as AudioFailure, podcast);
    offerAnotherTry(episode, failure as AudioFailure);
    return;
  }
  if (loaded !== episode) return;
  QVErrorTracker.leaveBreadcrumb(PODCASTS.PREPARED);
  episode.state = 'ready';
  save();
  if (episode.isWanted) await play();
}

/** The slider may be moved while the recording loads. */
async function findPlace(episode: Episode): Promise<void> {
  const length = episode.player.duration();
  for (let reached = 0; reached !== episode.start;) {
    if (length > 0 && episode.start >= length - END) episode.start = 0;
    reached = episode.start;
    await episode.player.seek(reached);
  }
}

/** With another player, in the same place. */
const loadAgain = ({ podcast, start, isWanted }: Episode, wishes: Wishes = {}) =>
  load(podcast, { start, isWanted, ...wishes });

function offerAnotherTry(episode: Episode, { err }: AudioFailure): void {
  const tryAgain = () => {
    if (loaded === episode) void loadAgain(episode);
  };
  if (err === 'invalidpath') {
    void QVAlerts.showAlert(errors.invalidURLtitle, errors.invalidURLmessage);
    return;
  }
  showBufferingError = !showBufferingError;
  if (showBufferingError) tryAgain();
  else QVAlerts.showAlertWithRetry(errors.bufferingTitle, errors.bufferingMessage, tryAgain);
}

async function play(): Promise<void> {
  QVErrorTracker.leaveBreadcrumb(PODCASTS.PLAYING);
  const episode = loaded;
  if (!episode) return;
  episode.isWanted = true;
  if (episode.state === 'failed' || episode.state === 'broken') await loadAgain(episode);
  if (episode.state !== 'ready') return;
  try {
    await episode.player.play();
  } catch (failure) {
    if (loaded !== episode) return;
    reportTrouble(failure as AudioFailure, episode.podcast);
    giveUp(episode);
    if (!episode.isSecondTry) await loadAgain(episode, { isSecondTry: true });
    else QVAlerts.showAlertWithRetry(errors.playTitle, errors.playMessage, () => void play());
  }
}

function pause(): void {
  if (!loaded) return;
  loaded.isWanted = false;
  loaded.player.pause();
}

async function seek(target: number): Promise<void> {
  const episode = loaded;
  if (!episode) throw new Error('There is no podcast');
  const length = episode.player.duration();
  const wanted = Math.max(0, Math.round(target));
  if (length > 0 && wanted > length) throw new Error('The podcast is shorter');
  if (episode.state !== 'ready') {
    episode.start = wanted;
    if (episode.state === 'broken') await play();
    return;
  }
  QVErrorTracker.leaveBreadcrumb(PODCASTS.SEEKING);
  await episode.player.seek(wanted);
  if (loaded !== episode) return;
  save();
  QVErrorTracker.leaveBreadcrumb(PODCASTS.SEEKED);
}

const skip = (way: number) => seek(QVAudio.currentTime() + way * SKIP);

/**
 * The app's one podcast player. It outlives every screen, and whatever a lock screen, a headset or a phone call does to it
 * is told on the bus like what the app does. Only it writes how far an episode was heard.
 */
export const QVAudio = {
  get podcast(): PlayedPodcast | undefined {
    return loaded?.podcast;
  },
  /** Whether it is loading, or waits for the line. */
  isBuffering: (): boolean =>
    loaded?.state === 'preparing' || (loaded?.state === 'ready' && loaded.player.isWaiting()),
  isPlaying: (): boolean => loaded?.state === 'ready' && loaded.player.isPlaying(),
  /** Milliseconds, like all that is given to `seek`. */
  currentTime: (): number => (loaded ? position(loaded) : 0),
  /** -1 while it isn't known. */
  duration: (): number => loaded?.player.duration() ?? -1,

  /** Loads an episode in the place of another. It begins where it was left, unless a start is given. */
  initialize: (podcast: DiscoverItem, autoPlay: boolean, start?: number): Promise<void> =>
    load(asHeard(podcast), { isWanted: autoPlay, ...(start !== undefined && { start }) }),
  play,
  pause,
  /** Fails when there is no such place. */
  seek,
  skipForward: (): Promise<void> => skip(1),
  skipBackward: (): Promise<void> => skip(-1),

  saveCurrentPodcastPosition: save,
  clearPlayer(): void {
    save();
    unload();
  },
};

setLoadedPlayer(QVAudio);
onSessionEnd(unload);

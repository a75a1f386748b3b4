import { createAudioPlayer, setAudioModeAsync, type AudioStatus } from 'expo-audio';
import { isAndroid } from '@/resources/device';
import { isWebUrl, startLoading } from './loading';
import { AudioError, type OpenAudio } from './types';

export * from './types';

const audioMode = {
  playsInSilentMode: true,
  shouldPlayInBackground: true,
  interruptionMode: 'doNotMix',
} as const;
const lockScreenOptions = { showSeekForward: true, showSeekBackward: true };

/** Handles the player's status events for the current recording. */
let onCurrentStatus: ((status: AudioStatus) => void) | undefined;

function createSharedPlayer() {
  const player = createAudioPlayer(null, { updateInterval: 500 });
  player.addListener('playbackStatusUpdate', (status) => onCurrentStatus?.(status));
  return player;
}

/** Reused for every recording while the app runs, because expo-audio doesn't stop a removed player. */
let sharedPlayer: ReturnType<typeof createSharedPlayer> | undefined;

/**
 * On iOS, expo-audio adds handlers for the buttons of headsets, cars and watches whenever a player is activated for the lock
 * screen, and never removes them. After a second activation, each tap would count twice.
 */
let hasButtonHandlers = false;

export const openAudio: OpenAudio = (url, events) => {
  const player = (sharedPlayer ??= createSharedPlayer());
  let isLoaded = false;
  let isPlaying = false;
  /** Whether the recording should play. Also true while playback waits for data. */
  let shouldPlay = false;
  let hasEnded = false;
  /** The error that ended loading or playback, or marks a closed recording. Stored here because expo-audio forgets it. */
  let lastFailure: AudioError | undefined;
  /** In seconds. */
  let position = 0;
  /** Target of a pending seek, in seconds. */
  let seekTarget: number | undefined;
  let pendingLoad: ReturnType<typeof startLoading> | undefined;

  function updateIsPlaying(playing: boolean) {
    if (playing === isPlaying) return;
    isPlaying = shouldPlay = playing;
    if (playing) hasEnded = false; // a headset may have restarted the recording
    events.onPlaying(playing);
  }

  function handleError(message: string) {
    lastFailure = new AudioError(isLoaded ? 'notfound' : 'preparefail', message);
    position = seekTarget ?? position;
    pendingLoad?.settle(lastFailure);
    if (!isLoaded) return;
    updateIsPlaying(false);
    events.onError(lastFailure);
  }

  /** Late status events of the previous recording may also say "loaded", so only the player's own state counts. */
  function handleLoading() {
    if (!player.isLoaded) return;
    isLoaded = true;
    // If the previous recording was playing, expo-audio may start this one automatically.
    if (!player.paused) player.pause();
    pendingLoad?.settle();
  }

  function onStatus({ error, didJustFinish, currentTime, playing }: AudioStatus) {
    if (lastFailure) {
      // After a phone call, expo-audio resumes the interrupted recording, even if the app has closed it in the meantime.
      if (!player.paused) player.pause();
      return;
    }
    if (error) {
      handleError(error);
    } else if (!isLoaded) {
      handleLoading();
    } else if (didJustFinish) {
      position = currentTime;
      hasEnded = true;
      shouldPlay = false;
      player.pause(); // otherwise Android resumes playing at the next seek
      updateIsPlaying(false);
      events.onEnded();
    } else {
      position = seekTarget ?? currentTime;
      // While waiting for data, `paused` on Android and `playing` on iOS wrongly report a pause.
      updateIsPlaying(isAndroid ? playing : !player.paused);
      if (isPlaying) events.onProgress();
    }
  }

  function throwIfFailed() {
    if (lastFailure) throw new AudioError('notfound', lastFailure.message);
  }

  async function seek(seconds: number) {
    throwIfFailed();
    hasEnded = false;
    seekTarget = position = seconds;
    try {
      await player.seekTo(seconds);
    } finally {
      if (seekTarget === seconds) seekTarget = undefined;
    }
  }

  return {
    prepare() {
      onCurrentStatus = onStatus;
      setAudioModeAsync(audioMode).catch((failure: unknown) => console.warn('Audio', failure));
      pendingLoad = startLoading(url, () => player.replace({ uri: url }));
      return pendingLoad.done;
    },
    async play() {
      if (hasEnded) await seek(0);
      throwIfFailed();
      shouldPlay = true;
      player.play();
    },
    pause() {
      shouldPlay = false;
      if (!lastFailure) player.pause();
    },
    seek: (target) => seek(target / 1000),
    destroy() {
      lastFailure ??= new AudioError('notfound', 'It was closed');
      pendingLoad?.settle(lastFailure);
      player.pause();
      if (isAndroid) {
        player.clearLockScreenControls();
      } else {
        player.replace({}); // otherwise the lock screen's buttons would restart the recording
        player.updateLockScreenMetadata({ title: '', artist: '' });
      }
    },
    isPlaying: () => isPlaying,
    isBuffering: () => shouldPlay && player.isBuffering,
    currentTime: () => (seekTarget ?? (lastFailure ? position : player.currentTime)) * 1000,
    duration: () => (isLoaded && !lastFailure && player.duration > 0 ? player.duration * 1000 : -1),
    showOnLockScreen({ title = '', artist = '', image = '' }) {
      // Android rejects all metadata if `artworkUrl` is no URL.
      const metadata = { title, artist, ...(isWebUrl(image) && { artworkUrl: image }) };
      if (hasButtonHandlers && !isAndroid) player.updateLockScreenMetadata(metadata);
      else player.setActiveForLockScreen(true, metadata, lockScreenOptions);
      hasButtonHandlers = true;
    },
  };
};

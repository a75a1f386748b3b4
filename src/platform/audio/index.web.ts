import { startLoading } from './loading';
import { clearLockScreen, showLockScreen, updateLockScreen } from './lockScreen.web';
import { AudioError, type OpenAudio } from './types';

export * from './types';

/** Player for browsers, based on an audio element. */
export const openAudio: OpenAudio = (url, events) => {
  const audio = new Audio();
  let isLoaded = false;
  let isOnLockScreen = false;
  /** The error that ended loading or playback, or marks a closed recording. */
  let lastFailure: AudioError | undefined;
  /** In seconds. Stored here because the audio element resets its own value after an error. */
  let position = 0;
  let pendingLoad: ReturnType<typeof startLoading> | undefined;

  const isPlaying = () => !audio.paused && !lastFailure;
  function reportIsPlaying() {
    if (isOnLockScreen) updateLockScreen(audio);
    events.onPlaying(isPlaying());
  }
  audio.onplay = reportIsPlaying;
  audio.onpause = reportIsPlaying;
  audio.onseeked = () => isOnLockScreen && updateLockScreen(audio);
  audio.ontimeupdate = () => {
    if (audio.error) return;
    position = audio.currentTime;
    if (isPlaying()) events.onProgress();
  };
  audio.onended = events.onEnded;
  audio.onloadedmetadata = () => {
    isLoaded = true;
    pendingLoad?.settle();
  };
  audio.onerror = () => {
    lastFailure ??= new AudioError(isLoaded ? 'notfound' : 'preparefail', audio.error?.message);
    pendingLoad?.settle(lastFailure);
    if (!isLoaded) return;
    reportIsPlaying();
    events.onError(lastFailure);
  };

  function throwIfFailed() {
    if (lastFailure) throw new AudioError('notfound', lastFailure.message);
  }

  return {
    prepare() {
      pendingLoad = startLoading(url, () => {
        audio.preload = 'auto';
        audio.src = url;
        audio.load(); // Safari on iOS doesn't load by itself
      });
      return pendingLoad.done;
    },
    async play() {
      throwIfFailed();
      if (audio.ended) audio.currentTime = 0;
      try {
        await audio.play();
      } catch (failure) {
        // Playback was blocked because the member hasn't tapped the page yet, or it was paused again immediately.
        if (['NotAllowedError', 'AbortError'].includes((failure as Error).name)) return;
        throw new AudioError('notfound', (failure as Error).message);
      }
    },
    pause: () => audio.pause(),
    async seek(target) {
      throwIfFailed();
      position = target / 1000;
      audio.currentTime = position;
    },
    destroy() {
      lastFailure ??= new AudioError('notfound', 'It was closed');
      pendingLoad?.settle(lastFailure);
      audio.onplay = audio.onpause = audio.onseeked = audio.ontimeupdate = null;
      audio.onended = audio.onloadedmetadata = audio.onerror = null;
      audio.pause();
      audio.removeAttribute('src');
      audio.load(); // closes the connection
      if (isOnLockScreen) clearLockScreen();
    },
    isPlaying,
    isBuffering: () => isPlaying() && audio.readyState < HTMLMediaElement.HAVE_FUTURE_DATA,
    currentTime: () => (audio.error || lastFailure ? position : audio.currentTime) * 1000,
    duration: () => (Number.isFinite(audio.duration) ? audio.duration * 1000 : -1),
    showOnLockScreen(lockScreen) {
      isOnLockScreen = true;
      showLockScreen(lockScreen);
      updateLockScreen(audio);
    },
  };
};

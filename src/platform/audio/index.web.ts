import { startLoading } from './loading';
import { clearLockScreen, showLockScreen, updateLockScreen } from './lockScreen.web';
import { AudioFailure, type OpenAudio } from './types';

export * from './types';

/** The browser's own player. */
export const openAudio: OpenAudio = (address, events) => {
  const sound = new Audio();
  let isLoaded = false;
  let isOnLockScreen = false;
  let trouble: AudioFailure | undefined;
  /** Seconds. A browser forgets it when the recording breaks off. */
  let position = 0;
  let loading: ReturnType<typeof startLoading> | undefined;

  const isPlaying = () => !sound.paused && !trouble;
  function tellPlaying() {
    if (isOnLockScreen) updateLockScreen(sound);
    events.onPlaying(isPlaying());
  }
  sound.onplay = tellPlaying;
  sound.onpause = tellPlaying;
  sound.onseeked = () => isOnLockScreen && updateLockScreen(sound);
  sound.ontimeupdate = () => {
    if (sound.error) return;
    position = sound.currentTime;
    if (isPlaying()) events.onProgress();
  };
  sound.onended = events.onEnded;
  sound.onloadedmetadata = () => {
    isLoaded = true;
    loading?.settle();
  };
  sound.onerror = () => {
    trouble ??= new AudioFailure(isLoaded ? 'notfound' : 'preparefail', sound.error?.message);
    loading?.settle(trouble);
    if (!isLoaded) return;
    tellPlaying();
    events.onError(trouble);
  };

  function checkLine() {
    if (trouble) throw new AudioFailure('notfound', trouble.message);
  }

  return {
    prepare() {
      loading = startLoading(address, () => {
        sound.preload = 'auto';
        sound.src = address;
        sound.load(); // an iPhone's browser waits to be asked
      });
      return loading.done;
    },
    async play() {
      checkLine();
      if (sound.ended) sound.currentTime = 0;
      try {
        await sound.play();
      } catch (failure) {
        // Not before a press, or paused again meanwhile.
        if (['NotAllowedError', 'AbortError'].includes((failure as Error).name)) return;
        throw new AudioFailure('notfound', (failure as Error).message);
      }
    },
    pause: () => sound.pause(),
    async seek(target) {
      checkLine();
      position = target / 1000;
      sound.currentTime = position;
    },
    destroy() {
      trouble ??= new AudioFailure('notfound', 'It was closed');
      loading?.settle(trouble);
      sound.onplay = sound.onpause = sound.onseeked = sound.ontimeupdate = null;
      sound.onended = sound.onloadedmetadata = sound.onerror = null;
      sound.pause();
      sound.removeAttribute('src');
      sound.load(); // lets go of the connection
      if (isOnLockScreen) clearLockScreen();
    },
    isPlaying,
    isWaiting: () => isPlaying() && sound.readyState < HTMLMediaElement.HAVE_FUTURE_DATA,
    currentTime: () => (sound.error || trouble ? position : sound.currentTime) * 1000,
    duration: () => (Number.isFinite(sound.duration) ? sound.duration * 1000 : -1),
    showOnLockScreen(shown) {
      isOnLockScreen = true;
      showLockScreen(shown);
      updateLockScreen(sound);
    },
  };
};

import { createAudioPlayer, setAudioModeAsync, type AudioStatus } from 'expo-audio';
import { isAndroid } from '@/resources/device';
import { startLoading } from './loading';
import { AudioFailure, type OpenAudio } from './types';

export * from './types';

const listening = {
  playsInSilentMode: true,
  shouldPlayInBackground: true,
  interruptionMode: 'doNotMix',
} as const;

export const openAudio: OpenAudio = (address, events) => {
  const kit = createAudioPlayer(null, { updateInterval: 500 });
  let isLoaded = false;
  let isPlaying = false;
  let hasEnded = false;
  /** The kit itself forgets what went wrong. */
  let trouble: AudioFailure | undefined;
  let position = 0;
  let loading: ReturnType<typeof startLoading> | undefined;

  function tellPlaying(playing: boolean) {
    if (playing === isPlaying) return;
    isPlaying = playing;
    events.onPlaying(playing);
  }

  function onStatus({ error, ...status }: AudioStatus) {
    if (trouble) return;
    if (error && !isLoaded) {
      trouble = new AudioFailure('preparefail', error);
      loading?.settle(trouble);
    } else if (error) {
      trouble = new AudioFailure('notfound', error);
      tellPlaying(false);
      events.onError(trouble);
    } else {
      position = status.currentTime;
      // Android says "not loaded" again whenever it waits for more.
      isLoaded ||= status.isLoaded;
      if (isLoaded) loading?.settle();
      if (status.didJustFinish) {
        hasEnded = true;
        tellPlaying(false);
        events.onEnded();
      } else {
        // On a slow line the other reading of each system says "paused" while it waits.
        tellPlaying(isAndroid ? status.playing : !kit.paused);
      }
    }
  }
  kit.addListener('playbackStatusUpdate', onStatus);

  function checkLine() {
    if (trouble) throw new AudioFailure('notfound', trouble.message);
  }

  return {
    prepare() {
      setAudioModeAsync(listening).catch((failure: unknown) => console.warn('Audio', failure));
      loading = startLoading(address, () => kit.replace({ uri: address }));
      return loading.done;
    },
    async play() {
      checkLine();
      if (hasEnded) await kit.seekTo(0);
      hasEnded = false;
      kit.play();
    },
    pause: () => kit.pause(),
    async seek(target) {
      checkLine();
      hasEnded = false;
      await kit.seekTo(target / 1000);
    },
    destroy() {
      trouble ??= new AudioFailure('notfound', 'It was closed');
      loading?.settle(trouble);
      kit.clearLockScreenControls();
      kit.remove();
    },
    isPlaying: () => isPlaying,
    currentTime: () => (trouble ? position : kit.currentTime) * 1000,
    duration: () => (isLoaded && !trouble && kit.duration > 0 ? kit.duration * 1000 : -1),
    showOnLockScreen({ title, artist, image }) {
      const controls = { showSeekForward: true, showSeekBackward: true };
      kit.setActiveForLockScreen(true, { title, artist, artworkUrl: image }, controls);
    },
  };
};

import { createAudioPlayer, setAudioModeAsync, type AudioStatus } from 'expo-audio';
import { DeviceEventEmitter } from 'react-native';
import { isAndroid } from '@/resources/device';
import { isAddress, startLoading } from './loading';
import { AudioFailure, type OpenAudio } from './types';

export * from './types';

const listening = {
  playsInSilentMode: true,
  shouldPlayInBackground: true,
  interruptionMode: 'doNotMix',
} as const;
const controls = { showSeekForward: true, showSeekBackward: true };

let inHand: { onStatus: (status: AudioStatus) => void; onHeadphonesGone: () => void } | undefined;

function createKit() {
  const kit = createAudioPlayer(null, { updateInterval: 500 });
  kit.addListener('playbackStatusUpdate', (status) => inHand?.onStatus(status));
  // The Android app sends it: see `withPauseWithoutHeadphones`.
  DeviceEventEmitter.addListener('headphonesGone', () => inHand?.onHeadphonesGone());
  return kit;
}

/**
 * One for as long as the app runs, which is given one recording after the other: the kit lets a player that was removed
 * play on.
 */
let onlyKit: ReturnType<typeof createKit> | undefined;

/**
 * On iPhones the kit adds handlers to the buttons of headsets, cars and watches whenever a player is shown on the lock
 * screen, and never takes them away: the second time, each press would count twice.
 */
let hasButtons = false;

export const openAudio: OpenAudio = (address, events) => {
  const kit = (onlyKit ??= createKit());
  let isLoaded = false;
  let isPlaying = false;
  /** Also while it waits for the line. */
  let isWanted = false;
  let hasEnded = false;
  /** The kit itself forgets what went wrong. */
  let trouble: AudioFailure | undefined;
  /** Seconds. */
  let position = 0;
  /** Where it will be as soon as that part has come. */
  let sought: number | undefined;
  let loading: ReturnType<typeof startLoading> | undefined;

  function tellPlaying(playing: boolean) {
    if (playing === isPlaying) return;
    isPlaying = isWanted = playing;
    if (playing) hasEnded = false; // a headset may have begun it anew
    events.onPlaying(playing);
  }

  function onTrouble(detail: string) {
    trouble = new AudioFailure(isLoaded ? 'notfound' : 'preparefail', detail);
    position = sought ?? position;
    loading?.settle(trouble);
    if (!isLoaded) return;
    tellPlaying(false);
    events.onError(trouble);
  }

  /** What is still told of the recording before may say "loaded" too: only the kit's own state counts. */
  function onFirstStatus() {
    if (!kit.isLoaded) return;
    isLoaded = true;
    // If the one before was playing, the kit may go on with this one by itself.
    if (!kit.paused) kit.pause();
    loading?.settle();
  }

  function onStatus({ error, didJustFinish, currentTime, playing }: AudioStatus) {
    if (trouble) {
      // When a phone call ends, the kit goes on with what it had interrupted, though it was closed meanwhile.
      if (!kit.paused) kit.pause();
      return;
    }
    if (error) {
      onTrouble(error);
    } else if (!isLoaded) {
      onFirstStatus();
    } else if (didJustFinish) {
      position = currentTime;
      hasEnded = true;
      isWanted = false;
      kit.pause(); // on Android it would play again as soon as the place changes
      tellPlaying(false);
      events.onEnded();
    } else {
      position = sought ?? currentTime;
      // On a slow line the other reading of each system says "paused" while it waits.
      tellPlaying(isAndroid ? playing : !kit.paused);
      if (isPlaying) events.onProgress();
    }
  }

  function checkLine() {
    if (trouble) throw new AudioFailure('notfound', trouble.message);
  }

  async function seek(seconds: number) {
    checkLine();
    hasEnded = false;
    sought = position = seconds;
    try {
      await kit.seekTo(seconds);
    } finally {
      if (sought === seconds) sought = undefined;
    }
  }

  return {
    prepare() {
      inHand = { onStatus, onHeadphonesGone: events.onHeadphonesGone };
      setAudioModeAsync(listening).catch((failure: unknown) => console.warn('Audio', failure));
      loading = startLoading(address, () => kit.replace({ uri: address }));
      return loading.done;
    },
    async play() {
      if (hasEnded) await seek(0);
      checkLine();
      isWanted = true;
      kit.play();
    },
    pause() {
      isWanted = false;
      if (!trouble) kit.pause();
    },
    seek: (target) => seek(target / 1000),
    destroy() {
      trouble ??= new AudioFailure('notfound', 'It was closed');
      loading?.settle(trouble);
      kit.pause();
      if (isAndroid) {
        kit.clearLockScreenControls();
      } else {
        kit.replace({}); // or the buttons would play it again
        kit.updateLockScreenMetadata({ title: '', artist: '' });
      }
    },
    isPlaying: () => isPlaying,
    isWaiting: () => isWanted && kit.isBuffering,
    currentTime: () => (sought ?? (trouble ? position : kit.currentTime)) * 1000,
    duration: () => (isLoaded && !trouble && kit.duration > 0 ? kit.duration * 1000 : -1),
    showOnLockScreen({ title = '', artist = '', image = '' }) {
      // Android refuses everything when this is no address.
      const shown = { title, artist, ...(isAddress(image) && { artworkUrl: image }) };
      if (hasButtons && !isAndroid) kit.updateLockScreenMetadata(shown);
      else kit.setActiveForLockScreen(true, shown, controls);
      hasButtons = true;
    },
  };
};

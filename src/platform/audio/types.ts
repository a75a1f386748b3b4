/**
 * `invalidpath`: the address leads nowhere. `preparefail`: the recording doesn't load. `notfound`: it broke off later on,
 * and only a new player can go on with it.
 */
export type AudioTrouble = 'invalidpath' | 'preparefail' | 'notfound';

export class AudioFailure extends Error {
  constructor(
    readonly err: AudioTrouble,
    detail = '',
  ) {
    super(detail || err);
  }
}

export interface AudioEvents {
  /** It was started or stopped: by the app, on a lock screen, with a headset, by a phone call. */
  onPlaying: (isPlaying: boolean) => void;
  /** Again and again while it plays. Timers can't tell: a phone stops them while the app is in the background. */
  onProgress: () => void;
  onEnded: () => void;
  /** From now on everybody around would hear it. Only Android leaves it to the app to pause. */
  onHeadphonesGone: () => void;
  /** It broke off after it had been loaded. */
  onError: (failure: AudioFailure) => void;
}

/** What the system shows while it plays, and what its buttons do. Phones know by themselves what to do. */
export interface LockScreen {
  title?: string;
  artist?: string;
  image?: string;
  play: () => void;
  pause: () => void;
  skipForward: () => void;
  skipBackward: () => void;
  seek: (position: number) => void;
}

/** One recording. All times are milliseconds. */
export interface AudioPlayer {
  /** Ends when it can be played. */
  prepare: () => Promise<void>;
  /** What has ended begins anew. Where a page may not make a sound yet, nothing happens. */
  play: () => Promise<void>;
  pause: () => void;
  seek: (position: number) => Promise<void>;
  destroy: () => void;
  isPlaying: () => boolean;
  /** It would play, but the next part hasn't come yet. */
  isWaiting: () => boolean;
  /** Where the sound is, or will be as soon as it comes. Trouble doesn't change it. */
  currentTime: () => number;
  /** -1 while it isn't known. */
  duration: () => number;
  showOnLockScreen: (shown: LockScreen) => void;
}

export type OpenAudio = (address: string, events: AudioEvents) => AudioPlayer;

/**
 * `invalidpath`: the URL is invalid. `preparefail`: loading failed. `notfound`: playback broke off later, and only a new player
 * can resume it.
 */
export type AudioErrorCode = 'invalidpath' | 'preparefail' | 'notfound';

export class AudioError extends Error {
  constructor(
    readonly err: AudioErrorCode,
    detail = '',
  ) {
    super(detail || err);
  }
}

export interface AudioEvents {
  /** Playback has started or stopped, through the app, the lock screen, a headset or a phone call. */
  onPlaying: (isPlaying: boolean) => void;
  /** Called repeatedly during playback. Timers can't replace it, because phones stop them in the background. */
  onProgress: () => void;
  onEnded: () => void;
  /** Playback broke off after loading. */
  onError: (failure: AudioError) => void;
}

/** Metadata for the lock screen, and callbacks for its buttons. On phones, the buttons control the player without callbacks. */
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

/** Player of one recording. All times are in milliseconds. */
export interface AudioPlayer {
  /** Resolves once the recording can be played. */
  prepare: () => Promise<void>;
  /** Restarts a recording that has ended. Does nothing if the browser blocks playback before the first tap. */
  play: () => Promise<void>;
  pause: () => void;
  seek: (position: number) => Promise<void>;
  destroy: () => void;
  isPlaying: () => boolean;
  /** Whether playback is waiting for more data. */
  isBuffering: () => boolean;
  /** Current position, or the target of a pending seek. Errors don't reset it. */
  currentTime: () => number;
  /** -1 while unknown. */
  duration: () => number;
  showOnLockScreen: (lockScreen: LockScreen) => void;
}

export type OpenAudio = (url: string, events: AudioEvents) => AudioPlayer;

/*
 * Connects a recording to the browser's Media Session: one function sets the metadata and button
 * handlers, one reports state and position from the audio element, and one undoes the setup.
 * Without that API, each returns early.
 */
import type { LockScreen } from './types';

/**
 * Has to list each action that `showLockScreen` sets, because `clearLockScreen` removes just these
 * handlers.
 */
const actions: MediaSessionAction[] = ['play', 'pause', 'seekforward', 'seekbackward', 'seekto'];

function setHandler(action: MediaSessionAction, handler: MediaSessionActionHandler | null): void {
  try {
    navigator.mediaSession.setActionHandler(action, handler);
  } catch {
    // not every browser supports every action
  }
}

/** Shows a recording in the system's media controls, which also handle the media keys of keyboards and headsets. */
export function showLockScreen(lockScreen: LockScreen): void {
  if (!('mediaSession' in navigator)) return;
  const { title, artist, image, play, pause, skipForward, skipBackward, seek } = lockScreen;
  const artwork = image ? [{ src: image }] : [];
  navigator.mediaSession.metadata = new MediaMetadata({ title, artist, artwork });
  setHandler('play', play);
  setHandler('pause', pause);
  setHandler('seekforward', skipForward);
  setHandler('seekbackward', skipBackward);
  // Converts seconds to milliseconds: a `seekTime` of 12.5 becomes 12500.
  setHandler('seekto', ({ seekTime = 0 }) => seek(seekTime * 1000));
}

export function updateLockScreen({ paused, currentTime, duration }: HTMLAudioElement): void {
  if (!('mediaSession' in navigator)) return;
  navigator.mediaSession.playbackState = paused ? 'paused' : 'playing';
  // `duration` is NaN until the metadata has loaded, and `setPositionState` would throw on that.
  if (!Number.isFinite(duration)) return;
  // A position beyond the duration would throw too: 60.02 of 60 is reported as 60.
  const position = Math.min(currentTime, duration);
  navigator.mediaSession.setPositionState({ duration, position, playbackRate: 1 });
}

export function clearLockScreen(): void {
  if (!('mediaSession' in navigator)) return;
  navigator.mediaSession.metadata = null;
  navigator.mediaSession.playbackState = 'none';
  for (const action of actions) setHandler(action, null);
}

/*
 * Turns the state of the loaded audio player into a boolean that React can follow. The event
 * carries no state here; it only makes React ask the player again.
 */
import { useSyncExternalStore } from 'react';
import { notificationEventBus } from '@/platform/eventBus';
import { getLoadedPlayer } from '@/services/audio/loadedPlayer';

/**
 * Defined outside the hook to stay the same function, since React subscribes anew whenever it
 * changes.
 */
function subscribe(listener: () => void): () => void {
  notificationEventBus.on('EVENT_UPDATE_PODCAST_PLAYER_BUTTON', listener);
  return () => notificationEventBus.off('EVENT_UPDATE_PODCAST_PLAYER_BUTTON', listener);
}

/** Whether this episode is currently playing. */
export const useIsPlaying = ({ link }: { link?: string }): boolean =>
  useSyncExternalStore(subscribe, () => {
    // Read afresh each time, as another player may be loaded by then. An episode without a link
    // never counts as playing, even if the player's podcast has none either.
    const player = getLoadedPlayer();
    return Boolean(link) && player?.podcast?.link === link && player?.isPlaying() === true;
  });

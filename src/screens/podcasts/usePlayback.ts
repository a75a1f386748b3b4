import { useState, useSyncExternalStore } from 'react';
import type { DiscoverItem } from '@/lib/discoverItems';
import { QVAudio } from '@/services/audio/QVAudio';
import { useAppSelector } from '@/store';

const POLL_INTERVAL_MS = 100;

function subscribe(checkValue: () => void): () => void {
  const timer = setInterval(checkValue, POLL_INTERVAL_MS);
  return () => clearInterval(timer);
}

/** Returns a value of the player. Re-renders when it changes. */
const usePlayerValue = <Value extends number | boolean>(read: () => Value): Value =>
  useSyncExternalStore(subscribe, read);

/** State and controls for one episode, whether or not it is the one that the player has loaded. Times are in seconds. */
export function usePlayback(item: DiscoverItem) {
  const { link = '' } = item;
  const isLoaded = () => QVAudio.podcast?.link === link;
  const playerPosition = usePlayerValue(() =>
    isLoaded() ? Math.round(QVAudio.currentTime() / 1000) : -1,
  );
  const isBuffering = usePlayerValue(() => isLoaded() && QVAudio.isBuffering());
  const isPlaying = usePlayerValue(() => isLoaded() && QVAudio.isPlaying());
  const duration = usePlayerValue(() => (isLoaded() ? Math.round(QVAudio.duration() / 1000) : 0));
  const savedPosition = useAppSelector(
    ({ discover }) => discover.podcasts.played[link]?.currentTime ?? 0,
  );
  /** Position that was selected on the slider before the episode was loaded. */
  const [startPosition, setStartPosition] = useState<number>();
  /** Position while the slider is dragged. */
  const [draggedPosition, setDraggedPosition] = useState<number>();

  const load = (autoPlay: boolean) =>
    void QVAudio.initialize(
      item,
      autoPlay,
      startPosition === undefined ? undefined : startPosition * 1000,
    );

  function toggle() {
    if (!isLoaded()) load(true);
    else if (QVAudio.isPlaying()) QVAudio.pause();
    else void QVAudio.play();
  }

  async function moveTo(seconds: number) {
    setDraggedPosition(seconds);
    if (isLoaded()) await QVAudio.seek(seconds * 1000).catch(() => {}); // keeps the position if it fails
    else setStartPosition(seconds);
    setDraggedPosition(undefined);
  }

  return {
    position:
      draggedPosition ?? (playerPosition >= 0 ? playerPosition : (startPosition ?? savedPosition)),
    duration: Number(item.listeningTime) || Math.max(duration, 0),
    isBuffering,
    isPlaying,
    toggle,
    drag: setDraggedPosition,
    moveTo: (seconds: number) => void moveTo(seconds),
    skip: (method: 'skipForward' | 'skipBackward') => void QVAudio[method]().catch(() => {}), // rejects near the end of an episode
    /**
     * Called when the player's page opens. `autoPlay` means that the member has tapped a play/pause button: plays this episode, or
     * pauses it if it is already playing. Without `autoPlay`, nothing starts to play. If the player is empty, this episode is loaded.
     * If it contains another episode, that one is unloaded: it would otherwise continue while the page shows this one.
     */
    open: (autoPlay: boolean) => {
      if (isLoaded()) {
        if (autoPlay) toggle();
      } else if (autoPlay || !QVAudio.podcast) {
        load(autoPlay);
      } else {
        QVAudio.clearPlayer();
      }
    },
  };
}

export type Playback = ReturnType<typeof usePlayback>;

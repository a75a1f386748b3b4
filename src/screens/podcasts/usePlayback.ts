import { useState, useSyncExternalStore } from 'react';
import type { DiscoverItem } from '@/lib/discoverItems';
import { QVAudio } from '@/services/audio/QVAudio';
import { useAppSelector } from '@/store';

const LOOK_EVERY = 100;

function watch(look: () => void): () => void {
  const timer = setInterval(look, LOOK_EVERY);
  return () => clearInterval(timer);
}

/** Something of the player; drawn anew whenever it has changed. */
const usePlayer = <Value extends number | boolean>(read: () => Value): Value =>
  useSyncExternalStore(watch, read);

/** The player as one episode's page sees it. Another episode may be loaded, or none. Times are seconds. */
export function usePlayback(item: DiscoverItem) {
  const { link = '' } = item;
  const isLoaded = () => QVAudio.podcast?.link === link;
  const reached = usePlayer(() => (isLoaded() ? Math.round(QVAudio.currentTime() / 1000) : -1));
  const isBuffering = usePlayer(() => isLoaded() && QVAudio.isBuffering());
  const isPlaying = usePlayer(() => isLoaded() && QVAudio.isPlaying());
  const length = usePlayer(() => (isLoaded() ? Math.round(QVAudio.duration() / 1000) : 0));
  const heard = useAppSelector(({ discover }) => discover.podcasts.played[link]?.currentTime ?? 0);
  /** Where the slider was moved to while nothing was loaded. */
  const [start, setStart] = useState<number>();
  /** Where the finger is. */
  const [dragged, setDragged] = useState<number>();

  const load = (autoPlay: boolean) =>
    void QVAudio.initialize(item, autoPlay, start === undefined ? undefined : start * 1000);

  function toggle() {
    if (!isLoaded()) load(true);
    else if (QVAudio.isPlaying()) QVAudio.pause();
    else void QVAudio.play();
  }

  async function moveTo(seconds: number) {
    setDragged(seconds);
    if (isLoaded()) await QVAudio.seek(seconds * 1000).catch(() => {}); // refused: it stays where it is
    else setStart(seconds);
    setDragged(undefined);
  }

  return {
    position: dragged ?? (reached >= 0 ? reached : (start ?? heard)),
    length: Number(item.listeningTime) || Math.max(length, 0),
    isBuffering,
    isPlaying,
    toggle,
    drag: setDragged,
    moveTo: (seconds: number) => void moveTo(seconds),
    skip: (way: 'skipForward' | 'skipBackward') => void QVAudio[way]().catch(() => {}), // refused near the end
    /** As the page opens: whatever else is loaded makes room. */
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

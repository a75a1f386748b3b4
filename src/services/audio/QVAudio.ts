import { actions } from '@/services/session/appStore';
import type { PlayedPodcast } from '@/store';

/** The podcast player. */
export const QVAudio = {
  /** What is loaded, with the position reached in it. */
  podcast: null as PlayedPodcast | null,

  saveCurrentPodcastPosition(): void {
    if (QVAudio.podcast) actions().updatePodcastPlaybackInfo(QVAudio.podcast);
  },
  async clearPlayer(): Promise<void> {
    QVAudio.podcast = null;
  },
};

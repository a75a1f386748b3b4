import { constants } from '@/resources/constants';
import { appStore } from '@/services/session/appStore';
import { getLoadedPlayer } from './loadedPlayer';

/** Whether the last episode is unfinished. `listeningTime` is its total length, in seconds like `currentTime`. */
export function podcastWasPlaying(): boolean {
  const { nowPlaying } = appStore().getState().discover.podcasts;
  if (!nowPlaying) return false;
  const { listeningTime = 0, currentTime } = nowPlaying;
  return Number(listeningTime) - currentTime >= constants.PODCAST_CLOSE_TO_END_SECONDS;
}

/**
 * Whether a header contains the button that opens the podcast player: if an episode is loaded, or if the last one is unfinished.
 * With `isFirstHomeView`, when the home screen appears for the first time, a loaded episode isn't enough.
 */
export const podcastPlayerNavBarButton = (isFirstHomeView = false): boolean =>
  (!isFirstHomeView && getLoadedPlayer()?.podcast !== undefined) || podcastWasPlaying();

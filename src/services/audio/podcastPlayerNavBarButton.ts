import { constants } from '@/resources/constants';
import { appStore } from '@/services/session/appStore';
import { getLoadedPlayer } from './loadedPlayer';

/** Whether the last episode still has enough left to continue it. */
export function podcastWasPlaying(): boolean {
  const { nowPlaying } = appStore().getState().discover.podcasts;
  if (!nowPlaying) return false;
  const { listeningTime = 0, currentTime } = nowPlaying;
  return Number(listeningTime) - currentTime >= constants.PODCAST_CLOSE_TO_END_SECONDS;
}

/**
 * Whether a screen's header contains the button of the podcast player. When the home screen appears for the first time, it passes
 * `isFirstShow`: then only an unfinished episode counts, not an open player.
 */
export const podcastPlayerNavBarButton = (isFirstShow = false): boolean =>
  (!isFirstShow && getLoadedPlayer()?.podcast !== undefined) || podcastWasPlaying();

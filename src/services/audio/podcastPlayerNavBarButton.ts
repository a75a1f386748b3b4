import { constants } from '@/resources/constants';
import { appStore } from '@/services/session/appStore';
import { loadedPlayer } from './loadedPlayer';

/** Whether the podcast played last is worth going on with. */
export function podcastWasPlaying(): boolean {
  const { nowPlaying } = appStore().getState().discover.podcasts;
  if (!nowPlaying) return false;
  const { listeningTime = 0, currentTime } = nowPlaying;
  return Number(listeningTime) - currentTime >= constants.PODCAST_CLOSE_TO_END_SECONDS;
}

/**
 * Whether a screen's header shows the button of the podcast player. The home screen says when it is there for the first
 * time: then a player left open doesn't count.
 */
export const podcastPlayerNavBarButton = (isFirstShow = false): boolean =>
  (!isFirstShow && loadedPlayer()?.podcast !== undefined) || podcastWasPlaying();

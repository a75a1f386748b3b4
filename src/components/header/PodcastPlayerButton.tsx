import { useState } from 'react';
import { useAppEvent } from '@/platform/eventBus';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { testIds } from '@/resources/testIds';
import { getLoadedPlayer } from '@/services/audio/loadedPlayer';
import { podcastPlayerNavBarButton } from '@/services/audio/podcastPlayerNavBarButton';
import { push } from '@/services/navigation/goTo';
import { useAppSelector } from '@/store';
import { NavBarButton } from '../buttons/NavBarButton';

type Props = {
  /**
   * True when the home screen appears for the first time: the button is then only shown if there is an unfinished episode.
   * Otherwise, an episode that is loaded in the player is enough.
   */
  isFirstHomeView?: boolean;
  /** Additional params for the player's screen, such as where it was opened from. */
  params?: object;
};

/** Header button that opens the player with the loaded or last played episode. Hidden if there is none to continue. */
export function PodcastPlayerButton({ isFirstHomeView, params }: Props) {
  const [isShown, setIsShown] = useState(() => podcastPlayerNavBarButton(isFirstHomeView));
  useAppEvent('EVENT_SHOW_PODCAST_PLAYER_BUTTON', () => setIsShown(true));
  const lastPlayed = useAppSelector(({ discover }) => discover.podcasts.nowPlaying);
  if (!isShown) return null;
  const previousComponent = analyticsEvents.PODCASTS.FROM.PLAYER_ICON;
  const open = () => {
    // An episode that is still loading isn't stored as last played yet.
    const item = getLoadedPlayer()?.podcast ?? lastPlayed;
    // Not `goTo`: that would return to a player further down, which shows its own episode.
    if (item) push('NowPlayingModal', { autoPlay: false, item, previousComponent, ...params });
  };
  return (
    <NavBarButton
      {...qvTestID(testIds.NAV_PODCAST_PLAYER_BUTTON)}
      aria-label="Podcast player"
      icon={images.buttons.podcastPlayerButton}
      onPress={open}
    />
  );
}

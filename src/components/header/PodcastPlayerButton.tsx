import { useState } from 'react';
import { useAppEvent } from '@/platform/eventBus';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { testIds } from '@/resources/testIds';
import { loadedPlayer } from '@/services/audio/loadedPlayer';
import { podcastPlayerNavBarButton } from '@/services/audio/podcastPlayerNavBarButton';
import { goTo } from '@/services/navigation/goTo';
import { useAppSelector } from '@/store';
import { NavBarButton } from '../buttons/NavBarButton';

type Props = {
  /** The home screen: a player left open doesn't count when the app starts. */
  isFirstShow?: boolean;
  /** What the player is told of the screen that the button stands on. */
  params?: object;
};

/**
 * Leads from a header back to the podcast that is loaded, or was heard last. It is there only while there is one worth
 * going on with, and appears as soon as one is loaded.
 */
export function PodcastPlayerButton({ isFirstShow, params }: Props) {
  const [isShown, setIsShown] = useState(() => podcastPlayerNavBarButton(isFirstShow));
  useAppEvent('EVENT_SHOW_PODCAST_PLAYER_BUTTON', () => setIsShown(true));
  const heardLast = useAppSelector(({ discover }) => discover.podcasts.nowPlaying);
  if (!isShown) return null;
  const previousComponent = analyticsEvents.PODCASTS.FROM.PLAYER_ICON;
  const open = () => {
    // One that is still loading hasn't been heard yet.
    const item = loadedPlayer()?.podcast ?? heardLast;
    if (item) goTo('NowPlayingModal', { autoPlay: false, item, previousComponent, ...params });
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

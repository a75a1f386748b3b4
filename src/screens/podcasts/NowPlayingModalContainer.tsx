/*
 * Shows the podcast player in a bottom sheet, for the episode from the route or else the one in
 * the store. The sheet must finish closing before the navigation changes: `close` only starts it
 * and remembers an optional next step, and `onClosed` then removes the route and runs that step.
 * Another page in front hides the sheet without closing it for good.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Pressable, ScrollView, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { BottomSheet } from '@/components/overlays/BottomSheet';
import { QVText } from '@/components/QVText';
import type { DiscoverItem } from '@/lib/discoverItems';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { closePage } from '@/services/navigation/closePage';
import { goTo } from '@/services/navigation/goTo';
import type { NowPlayingParams } from '@/services/navigation/routeParams';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { useAppSelector } from '@/store';
import { PlayerControls } from './PlayerControls';
import { SheetHeader } from './SheetHeader';
import { usePlayback } from './usePlayback';

const { FROM, PLAYER_VIEWED } = analyticsEvents.PODCASTS;
const { ALL_PODCASTS_SCREEN, PODCAST_DETAIL_SCREEN } = constants;

type Props = ScreenProps<'NowPlayingModal'>;

function PlayerSheet({ navigation, route, item }: Props & { item: DiscoverItem }) {
  // The rest, `pageBelow`, describes the page under the sheet, so that a link to that same page
  // can simply close the sheet.
  const {
    autoPlay = false,
    previousComponent,
    ...pageBelow
  }: Partial<NowPlayingParams> = route.params ?? {};
  const styles = useStyles();
  const { height } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const playback = usePlayback(item);
  // A link may open another page on top of the sheet. The sheet is hidden meanwhile.
  const isInFront = useIsFocused();
  const [isOpen, setIsOpen] = useState(true);
  const afterClose = useRef<() => void>(undefined);

  // As an effect event, it can use the current props while the effect below runs only on mount.
  // Otherwise a later render could start the episode again.
  const onMount = useEffectEvent(() => {
    playback.open(autoPlay);
    QVAnalytics.event(PLAYER_VIEWED, { from: previousComponent });
    navigation.setParams({ autoPlay: undefined }); // don't play again after a browser reload
  });
  useEffect(() => onMount(), []);

  function close(next?: () => void) {
    // The first step that was given is kept. If the sheet reports `onClose` after a link was
    // pressed, that call has no step and doesn't cancel the link.
    afterClose.current ??= next;
    setIsOpen(false);
  }
  function showDetails() {
    // Both have to match: the details page of a different episode doesn't count, and a new one is
    // opened on top of it.
    const isBelow =
      pageBelow.currentScreen === PODCAST_DETAIL_SCREEN &&
      pageBelow.currentScreenPodcastUrl === item.link;
    const details = { item, previousComponent: FROM.PLAYER };
    close(isBelow ? undefined : () => goTo('PodcastDetailContainer', details));
  }
  function showAll() {
    const isBelow = pageBelow.currentScreen === ALL_PODCASTS_SCREEN;
    close(isBelow ? undefined : () => goTo('DiscoverAllPodcastsContainer'));
  }

  return (
    <BottomSheet
      isOpen={isOpen && isInFront}
      onClose={() => close()}
      onClosed={() => {
        // If `isOpen` is still true, the sheet was only hidden by a page in front, so its route
        // has to stay for when the member returns.
        if (isOpen) return;
        if (!navigation.isFocused()) {
          closePage({ navigation, key: route.key }); // a link or notification has opened another page on top
          return;
        }
        // The route is removed before the next page opens. In the opposite order, going back would
        // close the new page instead of the player.
        navigation.goBack();
        afterClose.current?.();
      }}
      backdropColor="rgba(0, 0, 0, 0.4)"
      aria-label="Podcast player"
      style={[styles.sheet, { maxHeight: height * 0.9, paddingBottom: Math.max(bottom, 8) }]}
    >
      <ScrollView style={styles.content}>
        <SheetHeader item={item} onClose={() => close()} />
        <PlayerControls item={item} playback={playback} onPressInfo={showDetails} />
        <Pressable
          role="link"
          onPress={showAll}
          style={({ pressed }) => [styles.all, pressed && styles.pressed]}
        >
          <QVText style={styles.allText}>{strings.podcasts.seeAllPodcasts}</QVText>
        </Pressable>
      </ScrollView>
    </BottomSheet>
  );
}

/** Podcast player in a sheet. Playback continues when it is closed. */
export function NowPlayingModalContainer(props: Props) {
  const nowPlaying = useAppSelector(({ discover }) => discover.podcasts.nowPlaying);
  // After a browser reload, the episode is missing. Then open the last one that was played.
  const [item] = useState(() => props.route.params?.item ?? (nowPlaying || undefined));
  // Without an episode in the route or the store there is nothing to play, so the page renders
  // nothing and leaves. As `item` is state, later changes of `nowPlaying` don't swap the episode
  // in an open sheet.
  const close = useEffectEvent(() => props.navigation.goBack());
  useEffect(() => {
    if (!item) close();
  }, [item]);
  return item ? <PlayerSheet {...props} item={item} /> : null;
}

const useStyles = createStyles({
  sheet: { backgroundColor: '$nowPlayingModal' },
  content: { flexGrow: 0 },
  all: {
    alignSelf: 'center',
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 22,
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  allText: { fontFamily: '$fontPrimaryMedium', color: '$primary' },
});

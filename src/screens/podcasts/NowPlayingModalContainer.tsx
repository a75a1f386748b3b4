import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Pressable, ScrollView, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { RisingSheet } from '@/components/overlays/RisingSheet';
import { QVText } from '@/components/QVText';
import type { DiscoverItem } from '@/lib/discoverItems';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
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
  const {
    autoPlay = false,
    previousComponent,
    ...below
  }: Partial<NowPlayingParams> = route.params ?? {};
  const styles = useStyles();
  const { height } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const playback = usePlayback(item);
  // A page that a link opens meanwhile lies over the sheet.
  const isInFront = useIsFocused();
  const [isOpen, setIsOpen] = useState(true);
  const next = useRef<() => void>(undefined);

  const start = useEffectEvent(() => {
    playback.open(autoPlay);
    QVAnalytics.event(PLAYER_VIEWED, { from: previousComponent });
    navigation.setParams({ autoPlay: undefined }); // a browser that loads the page again stays silent
  });
  useEffect(() => start(), []);

  function leave(andThen?: () => void) {
    next.current ??= andThen;
    setIsOpen(false);
  }
  function showDetails() {
    const isBelow =
      below.currentScreen === PODCAST_DETAIL_SCREEN && below.currentScreenPodcastUrl === item.link;
    const details = { item, previousComponent: FROM.PLAYER };
    leave(isBelow ? undefined : () => goTo('PodcastDetailContainer', details));
  }
  function showAll() {
    const isBelow = below.currentScreen === ALL_PODCASTS_SCREEN;
    leave(isBelow ? undefined : () => goTo('DiscoverAllPodcastsContainer'));
  }

  return (
    <RisingSheet
      isOpen={isOpen && isInFront}
      onClose={() => leave()}
      onGone={() => {
        if (isOpen) return;
        navigation.goBack();
        next.current?.();
      }}
      coverColor="rgba(0, 0, 0, 0.4)"
      aria-label="Podcast player"
      style={[styles.sheet, { maxHeight: height * 0.9, paddingBottom: Math.max(bottom, 8) }]}
    >
      <ScrollView style={styles.content}>
        <SheetHeader item={item} onClose={() => leave()} />
        <PlayerControls item={item} playback={playback} onPressInfo={showDetails} />
        <Pressable
          role="link"
          onPress={showAll}
          style={({ pressed }) => [styles.all, pressed && styles.pressed]}
        >
          <QVText style={styles.allText}>{strings.podcasts.seeAllPodcasts}</QVText>
        </Pressable>
      </ScrollView>
    </RisingSheet>
  );
}

/** The podcast player: a sheet over the page in front. What plays goes on when it closes. */
export function NowPlayingModalContainer(props: Props) {
  const nowPlaying = useAppSelector(({ discover }) => discover.podcasts.nowPlaying);
  // A browser's address holds no episode: after a reload it is the one heard last.
  const [item] = useState(() => props.route.params?.item ?? (nowPlaying || undefined));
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

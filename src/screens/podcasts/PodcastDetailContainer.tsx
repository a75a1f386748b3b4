/*
 * Shows one podcast episode and hands it over to the player. The route contains either the whole
 * record or only `podcastId`, and `usePodcast` turns both into an `item`, fetching the lists if
 * necessary. Once there is an item, its view is logged, the route parameters are rewritten so that
 * a reload finds it again, and the player opens if `autoPlay` asks for it. Until then, the page
 * shows a spinner or an error with a retry button, and it goes back if the episode no longer
 * exists.
 */
import { useEffect, useEffectEvent, useLayoutEffect } from 'react';
import { Pressable, ScrollView, View } from 'react-native';
import { PodcastPlayerButton } from '@/components/header/PodcastPlayerButton';
import { QVCachedImage } from '@/components/images/QVCachedImage';
import { QVActivityIndicator } from '@/components/overlays/QVActivityIndicator';
import { useIsPlaying } from '@/components/podcasts/useIsPlaying';
import { QVText } from '@/components/QVText';
import { FailedPage } from '@/components/states/PageNotice';
import type { DiscoverItem } from '@/lib/discoverItems';
import { Image } from '@/platform/Image';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { trackPodcastEngagement } from '@/services/audio/podcastAnalytics';
import { push } from '@/services/navigation/goTo';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { ShowNotes } from './ShowNotes';
import { usePodcast } from './usePodcast';

const { DESCRIPTION_VIEWED, FROM } = analyticsEvents.PODCASTS;
const { detailScreenTitle, listen, listening } = strings.podcasts;

/** Returns parameters that tell the player which page is below it. */
const getPlayerParams = ({ link }: Partial<DiscoverItem>) => ({
  currentScreen: constants.PODCAST_DETAIL_SCREEN,
  currentScreenPodcastUrl: link,
});

/**
 * `autoPlay` is also true if the episode is already playing and the button shows a pause icon. In
 * that case, `open` in `usePlayback` pauses it, since it treats `autoPlay` as a tap on a
 * play/pause button.
 */
const openPlayer = (item: DiscoverItem): void =>
  push('NowPlayingModal', {
    ...getPlayerParams(item),
    item,
    autoPlay: true,
    previousComponent: FROM.DESCRIPTION,
  });

function Episode({ item }: { item: DiscoverItem }) {
  const styles = useStyles();
  // Missing details leave no stray separator: a date of "May 3" and a time of "12:00" without an
  // author become "May 3 | 12:00". If there is no image, an empty circle of the same size takes
  // its place, so the text below stays where it is.
  const { image, title, date, authorName, time, description } = item;
  const isPlaying = useIsPlaying(item);
  const { playButtonSmall, pauseButtonSmall } = images.buttons;
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      {image ? (
        <QVCachedImage source={{ uri: image }} contentFit="cover" style={styles.image} />
      ) : (
        <View style={styles.image} />
      )}
      <QVText role="heading" style={styles.title}>
        {title}
      </QVText>
      <QVText style={styles.details}>{[date, authorName, time].filter(Boolean).join(' | ')}</QVText>
      <Pressable
        role="button"
        onPress={() => openPlayer(item)}
        style={({ pressed }) => [styles.listen, pressed && styles.pressed]}
      >
        <Image source={isPlaying ? pauseButtonSmall : playButtonSmall} style={styles.icon} />
        <QVText style={styles.listenText}>{isPlaying ? listening : listen}</QVText>
      </Pressable>
      {description ? (
        <View style={styles.notes}>
          <ShowNotes html={description} />
        </View>
      ) : null}
    </ScrollView>
  );
}

/** Details of a podcast episode, with a button that opens the player. */
export function PodcastDetailContainer({
  navigation,
  route: { params = {} },
}: ScreenProps<'PodcastDetailContainer'>) {
  const styles = useStyles();
  const { podcastId, autoPlay, previousComponent } = params;
  const { item, state, retry } = usePodcast(params.item, podcastId);
  const link = item?.link;

  // A layout effect sets the header before the screen is painted. `link` is undefined while the
  // episode is being looked up, so the effect depends on it and passes the header button new
  // parameters once it is known.
  useLayoutEffect(() => {
    navigation.setOptions({
      title: detailScreenTitle,
      headerRight: () => <PodcastPlayerButton params={getPlayerParams({ link })} />,
    });
  }, [navigation, link]);

  const isLoaded = item !== undefined;
  // An effect event reads the latest `item` and parameters without being a dependency. The effect
  // below therefore runs when `isLoaded` becomes true, and not again when `setParams` or a store
  // update causes another render.
  const onLoaded = useEffectEvent(() => {
    if (!item) return;
    QVAnalytics.event(DESCRIPTION_VIEWED, { from: previousComponent, title: item.title });
    trackPodcastEngagement(DESCRIPTION_VIEWED, item);
    // After a browser reload, `podcastId` finds the episode again. Without `autoPlay`, it doesn't start to play again. Episodes from
    // posts have no id, so the URL of their audio file is used.
    navigation.setParams({ podcastId: item.id ?? item.link, autoPlay: undefined });
    // `autoPlay` still has the value from the render in which the event was called, although
    // `setParams` has just removed it from the route.
    if (autoPlay) openPlayer(item);
  });
  useEffect(() => {
    if (isLoaded) onLoaded();
  }, [isLoaded]);

  // `usePodcast` reports 'gone' after every successful fetch, even if the fetch has found the
  // episode. Only the combination with a missing item means that it doesn't exist.
  const isGone = !isLoaded && state === 'gone';
  useEffect(() => {
    if (isGone && navigation.canGoBack()) navigation.goBack();
  }, [isGone, navigation]);

  if (item) return <Episode item={item} />;
  return (
    <View style={styles.page}>
      {state === 'failed' ? <FailedPage onRetry={retry} /> : <QVActivityIndicator visible />}
    </View>
  );
}

/**
 * The radius of `image` is half of its size (79 of 158), which makes it a circle. The radius of
 * `listen` is half of its minimum height, so its ends are round while the text fits on one line.
 */
const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '$white' },
  content: { alignItems: 'center', paddingTop: 24, paddingHorizontal: 16, paddingBottom: 40 },
  image: { width: 158, height: 158, borderRadius: 79, backgroundColor: '$grayLightBackground' },
  title: {
    marginTop: 20,
    fontFamily: '$fontTitle',
    fontSize: 24,
    lineHeight: 30,
    textAlign: 'center',
  },
  details: {
    marginTop: 8,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
    color: '$feedHeaderSecondaryText',
  },
  listen: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minWidth: 170,
    minHeight: 48,
    marginTop: 20,
    paddingHorizontal: 24,
    borderRadius: 24,
    backgroundColor: '$primary',
  },
  pressed: { opacity: 0.85 },
  icon: { width: 20, height: 20 },
  listenText: { fontFamily: '$fontPrimaryMedium', fontSize: 18, lineHeight: 24, color: '#ffffff' },
  notes: { alignSelf: 'stretch', maxWidth: 640 },
});

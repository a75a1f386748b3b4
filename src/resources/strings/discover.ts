/**
 * English texts for the Discover and podcast screens, which `index.ts` spreads into the shared
 * table. The podcast messages sit in `podcasts.errors`, so they don't collide with the top-level
 * `errors` section. `remainingTime` begins with a space and a bullet because it continues other
 * text, and its placeholder is filled by `formatString`.
 */
export const discoverTexts = {
  discover: {
    defaultSource: 'Quorvane',
    title: 'Discover',
  },
  podcasts: {
    allPodcastsScreenTitle: 'Podcasts',
    detailScreenTitle: 'Podcast',
    listen: 'Listen',
    listening: 'Listening',
    remainingTime: ' • %1$s remaining',
    seeAllPodcasts: 'See all podcasts',
    errors: {
      playTitle: 'Podcast unable to play',
      playMessage: 'This is most likely due to poor network connectivity.',
      bufferingTitle: 'Podcast isn’t responding.',
      bufferingMessage:
        'It’s taking too long to load, most likely due to poor network connectivity.',
      invalidURLtitle: 'Uh oh! This podcast can’t be found.',
      invalidURLmessage: 'Check back soon.',
    },
  },
};

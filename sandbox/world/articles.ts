/*
 * Converts the sample articles and podcasts to the records of the admin service. This happens
 * once, on loading, so the dates are relative to that moment and stay the same while the process
 * runs.
 */
import { getEpisodeUrl } from '../files/episodes';
import { seed } from '../seed';
import type { SeedArticle, SeedPodcast } from '../seed/types';

const day = 24 * 60 * 60 * 1000;
const daysAgo = (days: number) => new Date(Date.now() - days * day).toISOString();

/**
 * A code without a category in the sample data gets an empty text instead of an error.
 */
const categoryOf = ({ category }: SeedArticle) => ({
  code: category,
  text: seed.categories.find(({ code }) => code === category)?.text ?? '',
});

/** Converts a sample article to the format of the admin service. */
const articleRecord = (article: SeedArticle) => ({
  _id: article.slug,
  slug: article.slug,
  title: article.title,
  description: article.summary,
  category: categoryOf(article),
  author: { code: article.author, text: article.author },
  image: { url: `/files/${article.picture}` },
  imageUrl: `/files/${article.picture}`,
  datePublished: daysAgo(article.publishedDaysAgo),
  enabledInVdr: true,
});

/**
 * The duration is split up: 3725 seconds become 1 hour, 2 minutes and 5 seconds. The order follows
 * the position in the sample data: 10, 20, 30.
 */
const podcastRecord = (podcast: SeedPodcast, index: number) => ({
  _id: podcast.key,
  title: podcast.title,
  description: podcast.description,
  category: { code: 'podcasts-vdr', text: 'Podcasts' },
  author: { code: podcast.author, text: podcast.author },
  image: { url: `/files/${podcast.picture}` },
  audioFile: { url: getEpisodeUrl(podcast) },
  hours: Math.floor(podcast.seconds / 3600),
  minutes: Math.floor((podcast.seconds % 3600) / 60),
  seconds: podcast.seconds % 60,
  lastUpdated: daysAgo(podcast.publishedDaysAgo),
  displayOrder: (index + 1) * 10,
  showOnWeb: true,
  gated: false,
  enabledInVdr: true,
});

export const articles = seed.articles.map(articleRecord);
export const podcasts = seed.podcasts.map(podcastRecord);

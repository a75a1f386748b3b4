/*
 * Maps one podcast record to the flat object used in feeds, with its duration summed to seconds
 * and its source fields left empty.
 */
import type { Podcast } from '../services';
import { hoursMinutesSecondsToTotalSeconds } from '../utils';
import { StreamEntity } from './constants';

/** Converts a podcast to the format of articles and podcasts in feeds. */
export function convertPodcastToStreamFormat(podcast: Podcast) {
  // A missing part counts as 0, because undefined would turn the sum into NaN: 1 hour and 5
  // minutes without seconds give 3600 + 300 + 0 = 3900.
  const { hours = 0, minutes = 0, seconds = 0 } = podcast;
  const category = podcast.category?.code ?? '';
  return {
    id: podcast._id,
    image: podcast.image?.url,
    type: StreamEntity.PODCAST,
    listeningTime: hoursMinutesSecondsToTotalSeconds({ hours, minutes, seconds }),
    publishedDate: podcast.lastUpdated,
    title: podcast.title,
    category,
    categoryCode: category,
    categoryText: podcast.category?.text ?? '',
    source: '',
    sourceCode: '',
    sourceText: '',
    link: podcast.audioFile?.url,
    author: podcast.author?.text,
    authorCode: podcast.author?.code,
    authorText: podcast.author?.text,
    description: podcast.description,
    showOnWeb: podcast.showOnWeb,
    gated: podcast.gated,
  };
}

/*
 * Prepares articles and podcasts for display. Each source keeps its own fields, while author,
 * date, time, link and ID are filled in or replaced. Podcasts also get their playback progress,
 * and articles get an adapted link instead.
 */
import dayjs from 'dayjs';
import { constants } from '@/resources/constants';
import { appendUrlParam } from './urls';
import type { MemberProfile } from './memberRecords';
import { withDiagnosis } from './siteUrls';
import { convertToTimeString } from './texts';

/** How far the member has played a podcast. */
export type PlaybackRecord = {
  currentTime: number;
  playedTwentyFivePercent: boolean;
  playedFiftyPercent: boolean;
  playedSeventyFivePercent: boolean;
};

/** An article or podcast as received from the services. */
export type DiscoverSource = {
  type?: string;
  id?: string;
  /** The item's type and ID, separated by a colon. */
  foreign_id?: string;
  title?: string;
  description?: string;
  image?: string;
  link?: string;
  author?: string;
  authorName?: string;
  datePublished?: string | number;
  publishedDate?: string | number;
  /** In seconds. */
  listeningTime?: number;
  categoryText?: string;
  categoryCode?: string;
  sourceText?: string;
  openExternalLink?: boolean;
};

export type DiscoverItem = DiscoverSource &
  Partial<PlaybackRecord> & { date: string; time: string };

/**
 * Stands in for a podcast without a record, so that its progress is zero rather than undefined.
 */
const notPlayed: PlaybackRecord = {
  currentTime: 0,
  playedTwentyFivePercent: false,
  playedFiftyPercent: false,
  playedSeventyFivePercent: false,
};

function formatPublishedDate({ datePublished, publishedDate }: DiscoverSource): string {
  // With `||`, an empty string or 0 also falls back to the other field, which `??` would let
  // through.
  const published = datePublished || publishedDate;
  return published ? dayjs(published).format('MM/DD/YYYY') : '';
}

/** Converts articles and podcasts for display. `played` contains the playback records by podcast URL. */
export function convertDiscoverArticleData(
  items: DiscoverSource[],
  { played = {} }: { played?: Record<string, PlaybackRecord> },
  member: Pick<Partial<MemberProfile>, 'diseaseTypeCode' | 'severity'>,
): DiscoverItem[] {
  return items.map((source) => {
    const link = source.link ?? '';
    const isPodcast = source.type === constants.PODCAST_TYPE;
    // A function, so that the address is only built for articles that have a link.
    const getArticleLink = () =>
      withDiagnosis(appendUrlParam(link, constants.ARTICLE_HIDE_HEADER_PARAM, '1'), member);
    // Looked up by the original link, the key of `played`, before any parameter is added.
    const { currentTime, playedTwentyFivePercent, playedFiftyPercent, playedSeventyFivePercent } =
      played[link] ?? notPlayed;
    // The source has to be spread first, or its raw values would overwrite the converted ones. A
    // `foreign_id` of "article:12" gives the ID "12"; without one, the source's own `id` remains.
    return {
      ...source,
      authorName: source.authorName || source.author,
      date: formatPublishedDate(source),
      time: convertToTimeString(source.listeningTime),
      link: isPodcast || !link ? source.link : getArticleLink(),
      id: source.foreign_id?.split(':')[1] || source.id,
      ...(isPodcast && {
        currentTime,
        playedTwentyFivePercent,
        playedFiftyPercent,
        playedSeventyFivePercent,
      }),
    };
  });
}

import dayjs from 'dayjs';
import { constants } from '@/resources/constants';
import { appendUrlParam } from './addresses';
import type { MemberProfile } from './memberRecords';
import { withDiagnosis } from './siteAddress';
import { convertToTimeString } from './texts';

/** How far a podcast was heard. */
export type PlaybackRecord = {
  currentTime: number;
  playedTwentyFivePercent: boolean;
  playedFiftyPercent: boolean;
  playedSeventyFivePercent: boolean;
};

/** An article or podcast as the services send it. */
export type DiscoverSource = {
  type?: string;
  id?: string;
  /** The kind, a colon and the item's id. */
  foreign_id?: string;
  title?: string;
  description?: string;
  image?: string;
  link?: string;
  author?: string;
  authorName?: string;
  datePublished?: string | number;
  publishedDate?: string | number;
  /** Seconds. */
  listeningTime?: number;
  categoryText?: string;
  categoryCode?: string;
  sourceText?: string;
  openExternalLink?: boolean;
};

export type DiscoverItem = DiscoverSource &
  Partial<PlaybackRecord> & { date: string; time: string };

const unheard: PlaybackRecord = {
  currentTime: 0,
  playedTwentyFivePercent: false,
  playedFiftyPercent: false,
  playedSeventyFivePercent: false,
};

function dateOf({ datePublished, publishedDate }: DiscoverSource): string {
  const published = datePublished || publishedDate;
  return published ? dayjs(published).format('MM/DD/YYYY') : '';
}

export function convertDiscoverArticleData(
  items: DiscoverSource[],
  { played = {} }: { played?: Record<string, PlaybackRecord> },
  member: Pick<Partial<MemberProfile>, 'diseaseTypeCode' | 'severity'>,
): DiscoverItem[] {
  return items.map((source) => {
    const link = source.link ?? '';
    const isPodcast = source.type === constants.PODCAST_TYPE;
    const article = () =>
      withDiagnosis(appendUrlParam(link, constants.ARTICLE_HIDE_HEADER_PARAM, '1'), member);
    const { currentTime, playedTwentyFivePercent, playedFiftyPercent, playedSeventyFivePercent } =
      played[link] ?? unheard;
    return {
      ...source,
      authorName: source.authorName || source.author,
      date: dateOf(source),
      time: convertToTimeString(source.listeningTime),
      link: isPodcast || !link ? source.link : article(),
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

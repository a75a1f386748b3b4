import dayjs from 'dayjs';
import { constants } from '@/resources/constants';
import { appendUrlParam } from './addresses';
import type { MemberProfile } from './memberRecords';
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
  { diseaseTypeCode, severity }: Pick<Partial<MemberProfile>, 'diseaseTypeCode' | 'severity'>,
): DiscoverItem[] {
  const stage =
    constants.AD_DFP_DISEASE_TYPE_URL_VALUE_PREFIX + (diseaseTypeCode || severity || '');
  return items.map((source) => {
    const link = source.link ?? '';
    const isPodcast = source.type === constants.PODCAST_TYPE;
    const article = () =>
      appendUrlParam(
        appendUrlParam(link, constants.ARTICLE_HIDE_HEADER_PARAM, '1'),
        constants.AD_DFP_TEST_PARAMETER,
        stage,
      );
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

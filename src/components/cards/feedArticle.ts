import dayjs from 'dayjs';
import type { DiscoverItem } from '@/lib/discoverItems';
import { convertToTimeString } from '@/lib/texts';
import type { FeedActivity, OpenGraph } from '@/services/feeds/types';

/** Article or podcast on the home timeline. `activity` is the post that recommends it, if any. */
export type FeedArticle = DiscoverItem & { activity?: FeedActivity };

/** Post by the team that recommends an article or a podcast. */
export type ModeratorPost = FeedActivity & {
  categoryCode?: string;
  categoryText?: string;
  date_published?: string | number;
  attachments?: {
    og?: OpenGraph & {
      type?: string;
      duration?: number | string;
      author?: { name?: string };
      openExternalLink?: boolean;
    };
  };
};

export type OnPressArticle = (article: FeedArticle, autoplay: boolean) => void;
export type OnLongPressArticle = (article: FeedArticle) => void;

/** Returns the article or podcast that the post recommends, or undefined if it has no link preview. */
export function getRecommendedArticle(activity: ModeratorPost): FeedArticle | undefined {
  const { attachments, categoryCode, categoryText, date_published: published } = activity;
  const og = attachments?.og;
  if (!og) return undefined;
  const seconds = og.duration ? Number(og.duration) : undefined;
  const author = og.author?.name ?? '';
  return {
    ...og,
    categoryCode,
    categoryText,
    sourceText: og.site_name,
    date: published ? dayjs(published).format('MM/DD/YYYY') : '',
    time: seconds ? convertToTimeString(seconds) : '',
    listeningTime: seconds,
    author,
    authorName: author,
    link: og.url,
    image: og.images?.[0]?.image ?? '',
    activity,
  };
}

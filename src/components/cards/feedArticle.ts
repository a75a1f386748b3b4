import dayjs from 'dayjs';
import type { DiscoverItem } from '@/lib/discoverItems';
import { convertToTimeString } from '@/lib/texts';
import type { FeedActivity, OpenGraph } from '@/services/feeds/types';

/** An article or podcast of the home timeline. One that somebody posted has the post with it. */
export type FeedArticle = DiscoverItem & { activity?: FeedActivity };

/** A post of the team that recommends an article or a podcast. */
export type ModeratorPost = FeedActivity & {
  categoryCode?: string;
  categoryText?: string;
  date_published?: string | number;
  attachments?: {
    og?: OpenGraph & { type?: string; duration?: number | string; author?: { name?: string } };
  };
};

export type PressArticle = (article: FeedArticle, autoplay: boolean) => void;
export type LongPressArticle = (article: FeedArticle) => void;

/** What the post recommends, as the discover pages know it. */
export function articleOf(activity: ModeratorPost): FeedArticle | undefined {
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

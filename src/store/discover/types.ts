import type { ArticleCategory } from 'quorvane-mendra-core';
import type { DiscoverItem, DiscoverSource, PlaybackRecord } from '@/lib/discoverItems';

export interface DiscoverCategory extends ArticleCategory {
  description?: string;
  marqueeCircularImage?: { url: string };
  /** The address of the category's article list. */
  articleListUrl: string;
}

/** A podcast with the position reached in it. */
export type PlayedPodcast = DiscoverItem & PlaybackRecord;

/** A section as a service sends it. */
export interface DiscoverFeedSection {
  categoryCode?: string;
  articles?: DiscoverSource[];
}

export interface DiscoverSection extends DiscoverFeedSection {
  articles: DiscoverItem[];
}

interface PodcastState {
  /** The podcast played last, or "". */
  nowPlaying: PlayedPodcast | '';
  /** By the podcast's link. */
  played: Record<string, PlayedPodcast>;
  articles: DiscoverItem[];
}

export interface DiscoverState {
  newsfeed: DiscoverSection[];
  categoryNewsfeed: DiscoverItem[];
  /** In the order shown. */
  categoryList: DiscoverCategory[];
  podcasts: PodcastState;
}

import type { ArticleCategory } from 'quorvane-mendra-core';
import type { DiscoverItem, DiscoverSource, PlaybackRecord } from '@/lib/discoverItems';

export interface DiscoverCategory extends ArticleCategory {
  description?: string;
  marqueeCircularImage?: { url: string };
  /** URL of the category's article list. */
  articleListUrl: string;
}

/** A podcast with its playback position. */
export type PlayedPodcast = DiscoverItem & PlaybackRecord;

/** A section as returned by the service. */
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
  /** Keys are the podcasts' links. */
  played: Record<string, PlayedPodcast>;
  articles: DiscoverItem[];
}

export interface DiscoverState {
  newsfeed: DiscoverSection[];
  categoryNewsfeed: DiscoverItem[];
  /** In display order. */
  categoryList: DiscoverCategory[];
  podcasts: PodcastState;
}

import type { Announcement } from './AnnouncementCard';
import type { ModeratorPost } from '@/components/cards/feedArticle';
import type { DiscoverSource } from '@/lib/discoverItems';

export type AdItem = { type: 'ad_300x250' | 'ad_300x50'; id?: string };

type AnnouncementItem = Announcement & { type: 'card'; id?: string };

export type ArticlesItem = {
  type: 'discover_content_carousel';
  id?: string;
  /** Code of a category on the discover pages. */
  content_type?: string;
  recommended_articles?: DiscoverSource[];
  /** Name for analytics. */
  text?: string;
};

export type MembersItem = { type: 'recommended_members_carousel'; id?: string };

export type HomePost = ModeratorPost & { type?: undefined };

/** Item of the home feed: a post, or something else that the service inserts between the posts. */
export type HomeFeedItem = HomePost | AdItem | AnnouncementItem | ArticlesItem | MembersItem;

import type { Announcement } from './AnnouncementCard';
import type { ModeratorPost } from '@/components/cards/feedArticle';
import type { DiscoverSource } from '@/lib/discoverItems';

export type AdItem = { type: 'ad_300x250' | 'ad_300x50'; id?: string };

type AnnouncementItem = Announcement & { type: 'card'; id?: string };

export type ArticlesItem = {
  type: 'discover_content_carousel';
  id?: string;
  /** The code of a category of the discover pages. */
  content_type?: string;
  recommended_articles?: DiscoverSource[];
  /** What the reports call it. */
  text?: string;
};

export type MembersItem = { type: 'recommended_members_carousel'; id?: string };

export type HomePost = ModeratorPost & { type?: undefined };

/** A post, or what the service puts between the posts. */
export type HomeFeedItem = HomePost | AdItem | AnnouncementItem | ArticlesItem | MembersItem;

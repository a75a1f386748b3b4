import { getPlatform } from '../../../platform';
import { getErrorMessage } from '../../../request/reportFailure';
import { ActivityType, isOfTeam, type FeedUser } from '../../../stream';
import { AdsConstants, appendUrlParam, getRandomItem, shuffle } from '../../../utils';
import type { BlockStatus, FeedThread } from './records';
import { convertActivityToThread, type StreamPost } from './threads';

interface RecommendedArticle {
  id?: string;
  link?: string;
  image?: string;
  title?: string;
  sourceText?: string;
  sourceCode?: string;
  categoryText?: string;
  categoryCode?: string;
  description?: string;
  publishedDate?: string;
}

/** Ad, card or carousel between the posts. */
interface TypedEntry {
  type?: string | null;
  verb?: string;
  card_type?: string;
  title?: string;
  subtitle?: string;
  body?: string;
  profileImage?: string;
  button?: { link?: string; text?: string } | null;
  text?: string;
  description?: string;
  recommended_articles?: RecommendedArticle[] | null;
  actor?: FeedUser;
}
export type FeedPageEntry = TypedEntry | StreamPost;

/** Marks the position of content that the front end adds itself. */
export interface PlaceholderFeedItem {
  type: 'ad_300x50' | 'ad_300x250' | 'email_capture' | 'quote_carousel' | 'video_component';
}

export interface FeedCardItem {
  type: 'card';
  card_type: string | undefined;
  title: string | undefined;
  subtitle: string | undefined;
  body: string | undefined;
  image: string | undefined;
  button: { link: string | undefined; text: string | undefined };
}

export interface FeedArticle {
  id: string | undefined;
  url: string | undefined;
  imageUrl: string | undefined;
  title: string | undefined;
  source: string | undefined;
  sourceCode: string | undefined;
  category: string | undefined;
  categoryCode: string | undefined;
  description: string | undefined;
  publishedDate: string | undefined;
}

export interface FeedArticlesByCategory {
  type: 'discover_content_carousel';
  category: string | undefined;
  description: string | undefined;
  articles: FeedArticle[];
}

/** Carousel of articles, or an empty record if there are none. */
type Carousel = FeedArticlesByCategory | { type?: undefined };
/** Item of a feed page, distinguished by `type`. Null for unknown and invalid entries. */
export type FeedPageItem = FeedThread | FeedCardItem | PlaceholderFeedItem | Carousel | null;

export async function formatArticle(article: RecommendedArticle): Promise<FeedArticle> {
  const { ads } = await getPlatform().getConfig();
  const targeting = ads?.enabled && ads.adArticleTargetingValue;
  const { link } = article;
  return {
    id: article.id,
    url:
      targeting && link ? appendUrlParam(link, AdsConstants.ADS_PARAMETER_NAME, targeting) : link,
    imageUrl: article.image,
    title: article.title,
    source: article.sourceText,
    sourceCode: article.sourceCode,
    category: article.categoryText,
    categoryCode: article.categoryCode,
    description: article.description,
    publishedDate: article.publishedDate,
  };
}

export async function processDiscoverContent(entry: TypedEntry): Promise<Carousel> {
  const { text, description, recommended_articles: articles } = entry;
  if (!articles?.length) return {};
  return {
    type: ActivityType.DISCOVER_CONTENT,
    category: text || articles[0]?.categoryText,
    description,
    articles: await Promise.all(articles.map(formatArticle)),
  };
}

/** Member carousels aren't supported. In their place, one of the page's article carousels is shown again, shuffled. */
export const processMemberCarousel = (carousel: Carousel): Carousel =>
  carousel.type ? { ...carousel, articles: shuffle(carousel.articles) } : {};

export const processEmailCaptureActivity = (): PlaceholderFeedItem => ({
  type: ActivityType.EMAIL_CAPTURE,
});
export const processVideoActivity = (): PlaceholderFeedItem => ({ type: ActivityType.VIDEO });
export const processQuoteCarousel = (): PlaceholderFeedItem => ({
  type: ActivityType.USER_TESTIMONIAL_CAROUSEL,
});

const toCard = (entry: TypedEntry): FeedCardItem => ({
  type: ActivityType.CARD,
  card_type: entry.card_type,
  title: entry.title,
  subtitle: entry.subtitle,
  body: entry.body,
  image: entry.profileImage,
  button: { link: entry.button?.link, text: entry.button?.text },
});

/** Ignores the type of entries written by members: they are always posts, even if they pretend to be a card. */
const getTrustedType = ({ type, actor }: TypedEntry) =>
  type && actor && !isOfTeam(actor) ? undefined : type;

/** Converts an entry of any feed. In spite of the name, also used for the feeds of signed-in members. */
export async function convertIndividualUnregisteredFeedEntry(
  entry: FeedPageEntry,
  blockStatus?: BlockStatus,
  carousels: readonly Carousel[] = [],
): Promise<FeedPageItem> {
  const typedEntry = entry as TypedEntry;
  const type = getTrustedType(typedEntry);
  switch (type) {
    case ActivityType.AD_LEADERBOARD:
    case ActivityType.AD_MEDIUM_RECT:
      return { type };
    case ActivityType.CARD:
      return toCard(typedEntry);
    case ActivityType.EMAIL_CAPTURE:
      return processEmailCaptureActivity();
    case ActivityType.VIDEO:
      return processVideoActivity();
    case ActivityType.USER_TESTIMONIAL_CAROUSEL:
      return processQuoteCarousel();
    case ActivityType.MEMBER_CAROUSEL: {
      const carousel = getRandomItem(carousels.filter(({ type }) => type));
      return carousel ? processMemberCarousel(carousel) : null;
    }
    case ActivityType.DISCOVER_CONTENT:
      return processDiscoverContent(typedEntry);
    default:
      // Entries with the type null are posts, whatever their verb.
      return type === null || typedEntry.verb === 'post'
        ? convertActivityToThread(entry as StreamPost, blockStatus)
        : null;
  }
}

/** Converts a feed page and keeps its order. Unknown and invalid entries become null. */
export async function convertFeedResponse(
  entries: readonly FeedPageEntry[] | null | undefined,
  blockStatus?: BlockStatus,
): Promise<FeedPageItem[]> {
  const page = entries ?? [];
  const carousels = await Promise.all(
    page
      .filter((entry) => getTrustedType(entry as TypedEntry) === ActivityType.DISCOVER_CONTENT)
      .map((entry) => processDiscoverContent(entry as TypedEntry)),
  );
  return Promise.all(
    page.map(async (entry) => {
      try {
        return await convertIndividualUnregisteredFeedEntry(entry, blockStatus, carousels);
      } catch (error) {
        console.error('An entry of a feed was not understood', getErrorMessage(error));
        return null;
      }
    }),
  );
}

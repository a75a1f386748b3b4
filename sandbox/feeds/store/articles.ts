import { episodeAddress } from '../../files/episodes';
import type { Seed, SeedArticle, SeedPodcast } from '../../seed/types';
import type { Data } from './state';

const day = 24 * 60 * 60_000;
const source = 'Quorvane';

const addressOf = ({ category, slug }: SeedArticle) => `/site/discover/${category}/${slug}/`;

/** What a post shows of the article it shares. */
export const articlePreview = (article: SeedArticle): Data => ({
  url: addressOf(article),
  title: article.title,
  description: article.summary,
  type: 'article',
  site_name: source,
  images: [{ image: `/files/${article.picture}` }],
});

/** The same of a podcast. Its address is the recording's. */
export const podcastPreview = (podcast: SeedPodcast): Data => ({
  url: episodeAddress(podcast),
  title: podcast.title,
  description: podcast.description,
  type: 'podcast',
  site_name: source,
  duration: podcast.seconds,
  author: { name: podcast.author },
  images: [{ image: `/files/${podcast.picture}` }],
});

/** The articles of each category, as they stand between the posts of the home timeline. */
export const articleCarousels = ({ articles, categories }: Seed): Data[] =>
  categories.flatMap((category) => {
    const recommended = articles.filter((article) => article.category === category.code);
    if (recommended.length === 0) return [];
    return [
      {
        content_type: category.code,
        text: category.text,
        description: '',
        recommended_articles: recommended.map((article) => ({
          id: article.slug,
          type: 'article',
          link: addressOf(article),
          image: `/files/${article.picture}`,
          title: article.title,
          description: article.summary,
          author: article.author,
          sourceText: source,
          sourceCode: source.toLowerCase(),
          categoryText: category.text,
          categoryCode: category.code,
          publishedDate: new Date(Date.now() - article.publishedDaysAgo * day).toISOString(),
        })),
      },
    ];
  });

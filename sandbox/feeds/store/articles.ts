import { getEpisodeUrl } from '../../files/episodes';
import type { Seed, SeedArticle, SeedPodcast } from '../../seed/types';
import type { JsonObject } from './state';

const day = 24 * 60 * 60_000;
const source = 'Quorvane';

const getArticleUrl = ({ category, slug }: SeedArticle) => `/site/discover/${category}/${slug}/`;

/** Returns the link preview for a post that shares an article. */
export const articlePreview = (article: SeedArticle): JsonObject => ({
  url: getArticleUrl(article),
  title: article.title,
  description: article.summary,
  type: 'article',
  site_name: source,
  images: [{ image: `/files/${article.picture}` }],
});

/** Returns the link preview for a post that shares a podcast. It links to the recording. */
export const podcastPreview = (podcast: SeedPodcast): JsonObject => ({
  url: getEpisodeUrl(podcast),
  title: podcast.title,
  description: podcast.description,
  type: 'podcast',
  site_name: source,
  duration: podcast.seconds,
  author: { name: podcast.author },
  images: [{ image: `/files/${podcast.picture}` }],
});

/** Returns a carousel of articles for each category, as shown in the home timeline. */
export const articleCarousels = ({ articles, categories }: Seed): JsonObject[] =>
  categories.flatMap((category) => {
    const categoryArticles = articles.filter((article) => article.category === category.code);
    if (categoryArticles.length === 0) return [];
    return [
      {
        content_type: category.code,
        text: category.text,
        description: '',
        recommended_articles: categoryArticles.map((article) => ({
          id: article.slug,
          type: 'article',
          link: getArticleUrl(article),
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

/*
 * Reads, saves and deletes articles through two routes. Most functions give an admin helper a
 * path, while those with a `baseUrl` build the full URL and pass `jsonHeaders` themselves. Several
 * lookups exist in both forms with the same path endings, so a change to one path usually concerns
 * its twin.
 */
import type { CodeText } from '../../model';
import {
  adminDelete,
  adminGet,
  adminPost,
  get,
  post,
  type ListAnswer,
  type ListQuery,
} from '../../request';
import { jsonHeaders } from '../../request/coreRequest';
import { withErrorReporting } from '../../request/reportFailure';

export interface Article {
  _id: string;
  title: string;
  slug?: string;
  imageUrl?: string;
  category?: Pick<CodeText, 'code' | 'text'> | null;
}

// Functions with "Url" in their name get the service's URL as `baseUrl`. They need neither a token nor a call of
// `setPlatform`.

export async function getArticles(query: ListQuery = {}): Promise<ListAnswer<Article>> {
  // Without a query, the body is an empty object, so no filter, sort or paging is requested.
  return adminPost('/articles/adv', query);
}

export async function getArticlesFromUrl(baseUrl: string, appName: string): Promise<unknown> {
  return post(`${baseUrl}/articles/forApp`, { appName }, jsonHeaders);
}

export async function getArticlesByCategory(
  categoryCode: string,
  appName: string,
): Promise<unknown> {
  // The category code is part of the path, while the app name goes into the body. For the code
  // `news`, the path is `/articles/category/news`.
  return adminPost(`/articles/category/${categoryCode}`, { appName });
}

export async function getArticlesByCategoryFromUrl(
  baseUrl: string,
  categoryCode: string,
  appName: string,
): Promise<unknown> {
  return post(`${baseUrl}/articles/category/${categoryCode}`, { appName }, jsonHeaders);
}

export async function getArticleById(articleId: string): Promise<Article> {
  return adminGet(`/articles/${articleId}`);
}

export async function getArticleByIdFromUrl(baseUrl: string, articleId: string): Promise<Article> {
  return get(`${baseUrl}/articles/${articleId}`, jsonHeaders);
}

/**
 * A lookup by slug posts the app name along with the slug, whereas `getArticleById` is a plain GET
 * that needs only the id.
 */
export async function getArticleBySlug(slug: string, appName: string): Promise<Article> {
  return adminPost(`/articles/slug/${slug}`, { appName });
}

export async function getArticleBySlugFromUrl(
  baseUrl: string,
  slug: string,
  appName: string,
): Promise<Article> {
  return post(`${baseUrl}/articles/slug/${slug}`, { appName }, jsonHeaders);
}

/** Returns articles that are related to a category. "Url" in the name only refers to `baseUrl`. */
export async function getRelatedArticlesForUrl(
  baseUrl: string,
  appName: string,
  categoryCode: string,
  articlesToExclude?: string[],
  numArticles?: number,
): Promise<unknown> {
  // The two optional values are passed on as `undefined` when omitted. No default number of
  // articles is set here.
  return post(
    `${baseUrl}/articles/related`,
    { appName, articlesToExclude, categoryCode, numArticles },
    jsonHeaders,
  );
}

export async function getFeaturedArticles(appName: string): Promise<unknown> {
  return adminPost('/articles/featured', { appName });
}

export async function saveArticle(article: object): Promise<unknown> {
  // The article is wrapped in an `article` property and isn't the body itself.
  return adminPost('/articles/', { article });
}

export async function deleteArticle(articleId: string): Promise<unknown> {
  return adminDelete(`/articles/${articleId}`);
}

export async function getPreviewArticle(previewUrl: string, appName: string): Promise<unknown> {
  // The request has already started when `withErrorReporting` receives its promise. The name is
  // passed as text, so it has to be changed by hand if the function is renamed.
  return withErrorReporting(
    'getPreviewArticle',
    adminPost('/articles/getPreviewArticle', { previewUrl, appName }),
  );
}

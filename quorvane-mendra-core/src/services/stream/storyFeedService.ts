/*
 * Loads story feed articles, in pages or as the featured selection, and single activities by slug
 * or id. Each function makes one `corePost` call, with the app name as a separate argument, and
 * leaves failures to the caller. Only the single-activity requests carry a `streamToken`, in the
 * body.
 */
import { corePost } from '../../request';

export async function getStoryFeedArticles(
  categoryCode: string,
  startIndex: number,
  count: number,
  appName: string,
): Promise<unknown> {
  return corePost('/stream/getStoryFeedArticles', { categoryCode, startIndex, count }, appName);
}

export async function getFeaturedStoryFeedArticles(appName: string): Promise<unknown> {
  return corePost('/stream/getFeaturedStoryFeedArticles', {}, appName);
}

export async function getStoryFeedActivityBySlug(
  slug: string,
  appName: string,
  streamToken: string,
): Promise<unknown> {
  return corePost('/stream/getStoryFeedActivityBySlug', { slug, streamToken }, appName);
}

export async function getStoryFeedActivityById(
  activityId: string,
  appName: string,
  streamToken: string,
): Promise<unknown> {
  return corePost('/stream/getStoryFeedActivityById', { activityId, streamToken }, appName);
}

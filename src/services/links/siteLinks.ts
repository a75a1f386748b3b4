import { getPinnedActivityId } from 'quorvane-mendra-core';
import { QVConfig } from '@/config/QVConfig';
import { getSitePath } from '@/lib/siteUrls';
import { appEvents } from '@/resources/appEvents';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { delayQuestions } from '@/services/navigation/openOnPage';

/** Returns undefined if the group has no pinned post or the request fails. */
async function fetchPinnedPostId(groupId: string): Promise<string | undefined> {
  try {
    // `QVDeepLinks` drops the link if another page has opened meanwhile, even if it was the app's own question.
    const response = await delayQuestions(getPinnedActivityId(groupId, QVConfig.get('appName')));
    return response?.pinnedActivityId || undefined;
  } catch (failure) {
    QVErrorTracker.notify(failure);
    return undefined;
  }
}

function hideSiteHeader(url: string): string {
  const [page = '', ...fragment] = url.split('#');
  const query = `${page.includes('?') ? '&' : '?'}hideHeader=1`;
  return [page + query, ...fragment].join('#');
}

/** Converts a URL of the product's website to a deep link, or hides the page's header if no screen matches. */
export async function convertToProcessableUrl(url: string): Promise<string> {
  const page = getSitePath(url);
  if (page === undefined) return url;
  const query = new URL(url).searchParams;
  const id = query.get('id');
  const group = query.get('groupId');

  if (page.startsWith('/thread') && group) {
    return id ? `${appEvents.GROUPS}/${group}/${id}/thread` : `${appEvents.GROUPS}/${group}`;
  }
  if (page.startsWith('/thread') && id) return `${appEvents.THREAD}/${id}`;
  // For analytics, links to profiles count as links from an email. `openLinkInText` removes that part.
  if (page.startsWith('/profile') && id) {
    return `${appEvents.PROFILE}/${id}/${appEvents.EMAIL_DIGEST_FROM}`;
  }
  if (query.get('view') === 'notifications') return appEvents.GROUP_NOTIFICATIONS;
  if (page.startsWith('/group')) {
    if (!id) return appEvents.GROUPS;
    const postId = query.get('pinned') === '1' ? await fetchPinnedPostId(id) : undefined;
    return postId ? `${appEvents.THREAD}/${postId}` : `${appEvents.GROUPS}/${id}`;
  }
  if (page.startsWith('/settings')) return appEvents.SETTINGS;
  return page === '/' ? appEvents.HOME_FEED : hideSiteHeader(url);
}

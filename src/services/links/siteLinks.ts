import { getPinnedActivityId } from 'quorvane-mendra-core';
import { QVConfig } from '@/config/QVConfig';
import { sitePage } from '@/lib/siteAddress';
import { appEvents } from '@/resources/appEvents';

async function pinnedPost(groupId: string): Promise<string | undefined> {
  const answer = await getPinnedActivityId(groupId, QVConfig.get('appName'));
  return answer?.pinnedActivityId || undefined;
}

function withoutHeader(address: string): string {
  const [page = '', ...anchor] = address.split('#');
  const query = `${page.includes('?') ? '&' : '?'}hideHeader=1`;
  return [page + query, ...anchor].join('#');
}

/** What the app has in place of a page of the product web site: a path of its own, or the page without its header. */
export async function convertToProcessableUrl(address: string): Promise<string> {
  const page = sitePage(address);
  if (page === undefined) return address;
  const query = new URL(address).searchParams;
  const id = query.get('id');
  const group = query.get('groupId');

  if (page.startsWith('/thread') && group) {
    return id ? `${appEvents.GROUPS}/${group}/${id}/thread` : `${appEvents.GROUPS}/${group}`;
  }
  if (page.startsWith('/thread') && id) return `${appEvents.THREAD}/${id}`;
  if (page.startsWith('/profile') && id) {
    return `${appEvents.PROFILE}/${id}/${appEvents.EMAIL_DIGEST_FROM}`;
  }
  if (query.get('view') === 'notifications') return appEvents.GROUP_NOTIFICATIONS;
  if (page.startsWith('/group')) {
    if (!id) return appEvents.GROUPS;
    const post = query.get('pinned') === '1' ? await pinnedPost(id) : undefined;
    return post ? `${appEvents.THREAD}/${post}` : `${appEvents.GROUPS}/${id}`;
  }
  if (page.startsWith('/settings')) return appEvents.SETTINGS;
  return page === '/' ? appEvents.HOME_FEED : withoutHeader(address);
}

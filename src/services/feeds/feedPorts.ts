import { PAGE_SIZE } from 'quorvane-mendra-core';
import { constants } from '@/resources/constants';
import type { StorePorts } from '@/store/ports';
import { feedClient } from './feedClient';
import { readFeed } from './readFeed';
import { parseCursor, type PageCursor } from './state/pageCursor';
import { StreamHelper } from './StreamHelper';

/** The store's access to the feed service. */
export const feedPorts: StorePorts['feeds'] = {
  updateUser: StreamHelper.updateUser,
  fetchNotificationCounts: StreamHelper.updateUnreadNotificationCount,
  async fetchNewestPost({ streamToken }, groupId) {
    const client = feedClient(streamToken);
    // Usually, a single post is enough. If it's by a blocked or hidden member, it is filtered out: continue with larger pages.
    let limit = 1;
    for (let cursor: PageCursor | null = {}; client && cursor; limit = PAGE_SIZE) {
      const options = { ...cursor, limit };
      const { results, next } = await readFeed(client, constants.GROUP_FEED, groupId, options);
      const post = results.find(({ actor }) => actor);
      if (post?.actor) return { actor: post.actor, time: post.time };
      cursor = parseCursor(next);
    }
    return undefined;
  },
};

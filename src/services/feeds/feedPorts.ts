import { PAGE_SIZE } from 'quorvane-mendra-core';
import { constants } from '@/resources/constants';
import type { StorePorts } from '@/store/ports';
import { feedClient } from './feedClient';
import { readFeed } from './readFeed';
import { markIn, type PageMark } from './state/paging';
import { StreamHelper } from './StreamHelper';

/** What the store asks of the feeds. */
export const feedPorts: StorePorts['feeds'] = {
  updateUser: StreamHelper.updateUser,
  updateUnreadNotificationCount: StreamHelper.updateUnreadNotificationCount,
  async newestPost({ streamToken }, groupId) {
    const client = feedClient(streamToken);
    // A page comes without what blocked and hidden members wrote.
    let limit = 1;
    for (let mark: PageMark | null = {}; client && mark; limit = PAGE_SIZE) {
      const options = { ...mark, limit };
      const { results, next } = await readFeed(client, constants.GROUP_FEED, groupId, options);
      const post = results.find(({ actor }) => actor);
      if (post?.actor) return { actor: post.actor, time: post.time };
      mark = markIn(next);
    }
    return undefined;
  },
};

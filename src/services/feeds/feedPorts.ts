import { constants } from '@/resources/constants';
import type { StorePorts } from '@/store/ports';
import { feedClient } from './feedClient';
import { readFeed } from './readFeed';
import { StreamHelper } from './StreamHelper';

/** What the store asks of the feeds. */
export const feedPorts: StorePorts['feeds'] = {
  updateUser: StreamHelper.updateUser,
  updateUnreadNotificationCount: StreamHelper.updateUnreadNotificationCount,
  async newestPost({ streamToken }, groupId) {
    const client = feedClient(streamToken);
    if (!client) return undefined;
    const { results } = await readFeed(client, constants.GROUP_FEED, groupId, { limit: 1 });
    const [post] = results;
    return post?.actor ? { actor: post.actor, time: post.time } : undefined;
  },
};

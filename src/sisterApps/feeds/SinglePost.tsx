import { FlatFeed, type FlatFeedProps } from '@/components/feeds/FlatFeed';
import type { ReadPage } from '@/services/feeds/readFeed';
import type { FeedActivity } from '@/services/feeds/types';

type Props = Pick<
  FlatFeedProps,
  'feedGroup' | 'userId' | 'options' | 'Activity' | 'styles' | 'navigation' | 'Footer'
> & { activity: Pick<FeedActivity, 'id'> };

/** One post of a feed, read by its id. */
export function SinglePost({ activity, options, ...props }: Props) {
  const readPost: ReadPage = async (client, feedGroup, feedId, wanted) => {
    const answer: unknown = await client
      .feed(feedGroup, feedId)
      .getActivityDetail(activity.id, wanted);
    return { results: (answer as { results: FeedActivity[] }).results };
  };
  return (
    <FlatFeed
      {...props}
      options={{ withRecentReactions: true, ...options }}
      doFeedRequest={readPost}
      noPagination
    />
  );
}

/*
 * Shows one post through `FlatFeed` by replacing its page request with a lookup of the activity's
 * details. Pagination is off, since that lookup has no next page to offer.
 */
import { FlatFeed, type FlatFeedProps } from '@/components/feeds/FlatFeed';
import type { ReadPage } from '@/services/feeds/readFeed';
import type { FeedActivity } from '@/services/feeds/types';

type Props = Pick<
  FlatFeedProps,
  'feedGroup' | 'userId' | 'options' | 'Activity' | 'styles' | 'navigation' | 'Footer'
> & { activity: Pick<FeedActivity, 'id'> };

/** A feed that shows a single post, loaded by its ID. */
export function SinglePost({ activity, options, ...props }: Props) {
  // Takes the id from `activity`, and returns the results without a `next` field.
  const readPost: ReadPage = async (client, feedGroup, feedId, requestOptions) => {
    const response: unknown = await client
      .feed(feedGroup, feedId)
      .getActivityDetail(activity.id, requestOptions);
    return { results: (response as { results: FeedActivity[] }).results };
  };
  // The caller's `options` come last, so they can override `withRecentReactions`. The request and
  // `noPagination` follow `props` and can't be overridden.
  return (
    <FlatFeed
      {...props}
      options={{ withRecentReactions: true, ...options }}
      doFeedRequest={readPost}
      noPagination
    />
  );
}

import { getReplyLabel } from '@/components/posts/reactions/counts';
import { EmptyPage } from '@/components/states/PageNotice';
import { strings } from '@/resources/strings';
import type { FeedActivity } from '@/services/feeds/types';
import { useRecord } from '@/services/posts/useRecord';

interface Props {
  post: Partial<FeedActivity> & { id: string };
  isReadOnly?: boolean;
}

const { beTheFirst, nobodyReplied, noRepliesToShow } = strings.groups;

/** Empty state of the comments. Comments by blocked and hidden members aren't shown, but the post's count includes them. */
export function NoComments({ post, isReadOnly }: Props) {
  const hasReplies = getReplyLabel(useRecord(post)?.reaction_counts) !== null;
  return (
    <EmptyPage text={hasReplies ? noRepliesToShow : isReadOnly ? nobodyReplied : beTheFirst} />
  );
}

import type { ReactNode } from 'react';
import type { FeedState } from '@/services/feeds/state/feedState';
import { FeedFailed } from './FeedNotice';
import { FeedSkeleton, PostShapes } from './FeedSkeleton';
import { Later } from './Later';

interface Props {
  feed: Pick<FeedState, 'status' | 'olderStatus'>;
  /** For a feed that holds nothing. */
  empty: ReactNode;
  onRetry: () => void;
}

/** What a list without rows shows. */
export function NoRows({ feed: { status, olderStatus }, empty, onRetry }: Props) {
  if (status === 'failed' || olderStatus === 'failed') {
    return (
      // Screens try once more by themselves before they say anything.
      <Later key="failed" after={1000} meanwhile={<PostShapes />}>
        <FeedFailed onRetry={onRetry} />
      </Later>
    );
  }
  return status === 'loading' || olderStatus === 'loading' ? <FeedSkeleton /> : empty;
}

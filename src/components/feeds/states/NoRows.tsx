import type { ReactNode } from 'react';
import type { FeedState } from '@/services/feeds/state/feedState';
import { FailedPage } from '@/components/states/PageNotice';
import { FeedSkeleton, PostShapes } from './FeedSkeleton';
import { Later } from '@/components/states/Later';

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
        <FailedPage onRetry={onRetry} />
      </Later>
    );
  }
  return status === 'loading' || olderStatus === 'loading' ? <FeedSkeleton /> : empty;
}

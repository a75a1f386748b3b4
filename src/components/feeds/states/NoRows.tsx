import type { ReactNode } from 'react';
import type { FeedState } from '@/services/feeds/state/feedState';
import { FailedPage } from '@/components/states/PageNotice';
import { FeedSkeleton, PostPlaceholders } from './FeedSkeleton';
import { Delayed } from '@/components/states/Delayed';

interface Props {
  feed: Pick<FeedState, 'status' | 'olderStatus'>;
  /** Shown when the feed is empty. */
  empty: ReactNode;
  onRetry: () => void;
}

/** Content of a list without rows: loading, error or empty state. */
export function NoRows({ feed: { status, olderStatus }, empty, onRetry }: Props) {
  if (status === 'failed' || olderStatus === 'failed') {
    return (
      // Some screens first retry by themselves (see `useFeedFailures`), so the error appears after a delay.
      <Delayed key="failed" delayMs={1000} fallback={<PostPlaceholders />}>
        <FailedPage onRetry={onRetry} />
      </Delayed>
    );
  }
  return status === 'loading' || olderStatus === 'loading' ? <FeedSkeleton /> : empty;
}

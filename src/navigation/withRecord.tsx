/*
 * Holds a question back until the store has a user id, fetches the profile meanwhile and offers a
 * retry if that fails.
 */
import { useCallback, useEffect, useState, type PropsWithChildren } from 'react';
import { FailedPage } from '@/components/states/PageNotice';
import { useActions, useAppSelector } from '@/store';
import type { Entry } from './createStack';
import { LoadingPage } from './LoadingPage';

function OnceKnown({ children }: PropsWithChildren) {
  const isKnown = useAppSelector(({ user }) => Boolean(user.id));
  const { fetchMyProfile } = useActions();
  const [hasFailed, setHasFailed] = useState(false);

  const read = useCallback(() => {
    setHasFailed(false);
    fetchMyProfile().catch(() => setHasFailed(true));
  }, [fetchMyProfile]);
  // Fetches on mount if the id is missing, and again if it disappears while the question is open.
  useEffect(() => {
    if (!isKnown) read();
  }, [isKnown, read]);

  if (isKnown) return children;
  return hasFailed ? <FailedPage onRetry={read} /> : <LoadingPage />;
}

/** A question that waits for the member's record: asked without it, it would put an empty answer over the real one. */
export function withRecord(Question: Entry['screen']): Entry['screen'] {
  const Waiting = (props: object) => (
    <OnceKnown>
      <Question {...props} />
    </OnceKnown>
  );
  // Copies fetchCode to the wrapper, because code that loads a screen early would not find it
  // there otherwise.
  return Object.assign(Waiting, { fetchCode: Question.fetchCode });
}

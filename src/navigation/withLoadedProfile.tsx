import { useCallback, useEffect, useState, type PropsWithChildren } from 'react';
import { FailedPage } from '@/components/states/PageNotice';
import { useActions, useAppSelector } from '@/store';
import type { RouteEntry } from './createStack';
import { LoadingPage } from './LoadingPage';

function ProfileGate({ children }: PropsWithChildren) {
  const isLoaded = useAppSelector(({ user }) => Boolean(user.id));
  const { fetchMyProfile } = useActions();
  const [hasFailed, setHasFailed] = useState(false);

  const loadProfile = useCallback(() => {
    setHasFailed(false);
    fetchMyProfile().catch(() => setHasFailed(true));
  }, [fetchMyProfile]);
  useEffect(() => {
    if (!isLoaded) loadProfile();
  }, [isLoaded, loadProfile]);

  if (isLoaded) return children;
  return hasFailed ? <FailedPage onRetry={loadProfile} /> : <LoadingPage />;
}

/**
 * Renders a question once the member's profile has loaded. Before that, the question would be empty, and saving it would delete the
 * member's answer.
 */
export function withLoadedProfile(Question: RouteEntry['screen']): RouteEntry['screen'] {
  const QuestionWithProfile = (props: object) => (
    <ProfileGate>
      <Question {...props} />
    </ProfileGate>
  );
  return Object.assign(QuestionWithProfile, { fetchCode: Question.fetchCode });
}

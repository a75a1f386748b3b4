import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';
import { explainFailure } from '@/lib/failures';
import type { MemberProfile } from '@/lib/memberRecords';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { strings } from '@/resources/strings';
import { useActions } from '@/store';

export type PartialProfile = Partial<MemberProfile>;

/**
 * Loads a member's profile whenever the page gets the focus. `initialMember` may be outdated, for example if the member has hidden
 * their profile since. So it is shown only if the request fails.
 */
export function useMemberProfile(
  id: string,
  initialMember: PartialProfile | undefined,
  goBack: () => void,
) {
  const { fetchUserProfile } = useActions();
  const [member, setMember] = useState<PartialProfile>();
  const [isGone, setIsGone] = useState(false);
  const [hasFailed, setHasFailed] = useState(false);
  /** Requests are numbered, so that a late response doesn't replace a newer one. */
  const lastRequestId = useRef(0);
  const shownRequestId = useRef(0);

  const load = useCallback(
    async function loadMember(): Promise<void> {
      const requestId = ++lastRequestId.current;
      setHasFailed(false);
      try {
        const response = await fetchUserProfile(id);
        if (!response) return; // the session has ended
        if (requestId < shownRequestId.current) return;
        shownRequestId.current = requestId;
        setIsGone(!response.id);
        setMember(response);
      } catch (failure) {
        if (requestId !== lastRequestId.current) return;
        setHasFailed(true);
        setMember((current) => current ?? initialMember);
        QVAlerts.showAlertWithRetry(
          strings.errors.wereBummedToo,
          explainFailure(failure),
          () => void loadMember(),
          goBack,
        );
      }
    },
    [fetchUserProfile, id, initialMember, goBack],
  );

  useFocusEffect(
    useCallback(() => {
      void load();
      return () => {
        lastRequestId.current++; // ignore errors of a pending request
      };
    }, [load]),
  );
  return { member, isGone, hasFailed, load };
}

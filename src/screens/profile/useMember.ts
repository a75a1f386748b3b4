import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';
import { explain } from '@/lib/failures';
import type { MemberProfile } from '@/lib/memberRecords';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { strings } from '@/resources/strings';
import { useActions } from '@/store';

export type MemberRecord = Partial<MemberProfile>;

/** The member's record, read anew whenever the page comes to the front. What is known stays when that fails. */
export function useMember(id: string, given: MemberRecord | undefined, leave: () => void) {
  const { fetchUserProfile } = useActions();
  const [member, setMember] = useState(given);
  const [hasFailed, setHasFailed] = useState(false);
  /** Requests are counted: a late answer doesn't replace that to a later request. */
  const last = useRef(0);
  const shown = useRef(0);

  const load = useCallback(
    async function ask(): Promise<void> {
      const request = ++last.current;
      setHasFailed(false);
      try {
        const answer = await fetchUserProfile(id);
        if (!answer) return; // the session has ended
        if (!answer.id) throw new Error(strings.errors.itsBeingShyTryAgain);
        if (request < shown.current) return;
        shown.current = request;
        setMember(answer);
      } catch (failure) {
        if (request !== last.current) return;
        setHasFailed(true);
        QVAlerts.showAlertWithRetry(
          strings.errors.wereBummedToo,
          explain(failure),
          () => void ask(),
          leave,
        );
      }
    },
    [fetchUserProfile, id, leave],
  );

  useFocusEffect(
    useCallback(() => {
      void load();
      return () => {
        last.current++; // nobody is there to be told of a failure
      };
    }, [load]),
  );
  return { member, hasFailed, load };
}

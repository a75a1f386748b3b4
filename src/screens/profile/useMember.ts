import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';
import { explain } from '@/lib/failures';
import type { MemberProfile } from '@/lib/memberRecords';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { strings } from '@/resources/strings';
import { useActions } from '@/store';

export type MemberRecord = Partial<MemberProfile>;

/**
 * The member's record, read anew whenever the page comes to the front. What the page was opened with may be from before
 * they closed their profile, so it shows only when there is no answer.
 */
export function useMember(id: string, given: MemberRecord | undefined, leave: () => void) {
  const { fetchUserProfile } = useActions();
  const [member, setMember] = useState<MemberRecord>();
  const [isGone, setIsGone] = useState(false);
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
        if (request < shown.current) return;
        shown.current = request;
        setIsGone(!answer.id);
        setMember(answer);
      } catch (failure) {
        if (request !== last.current) return;
        setHasFailed(true);
        setMember((known) => known ?? given);
        QVAlerts.showAlertWithRetry(
          strings.errors.wereBummedToo,
          explain(failure),
          () => void ask(),
          leave,
        );
      }
    },
    [fetchUserProfile, id, given, leave],
  );

  useFocusEffect(
    useCallback(() => {
      void load();
      return () => {
        last.current++; // nobody is there to be told of a failure
      };
    }, [load]),
  );
  return { member, isGone, hasFailed, load };
}

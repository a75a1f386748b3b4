import { validateDisplayName } from 'quorvane-mendra-core';
import { useCallback, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { QVConfig } from '@/config/QVConfig';
import { codeOf } from '@/lib/failures';
import { askTwice } from '@/lib/lostAnswers';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';

/** A name that is still being typed isn't asked about. */
const TYPING_PAUSE = 250;

type Answer = { name: string; isAvailable: boolean; suggestion?: string | null };

/** Nothing in it: somebody else has the name, or it has been changed meanwhile. */
type Verdict = {
  isFree?: boolean;
  /** No member may have a name like it. */
  isForbidden?: boolean;
  /** Nobody could be asked. */
  failure?: unknown;
};

const WRONG_CHARACTERS = 1270;
const WRONG_LENGTH = 1290;

/** Finds out whether a name is free while it is typed. The one that the member has already is theirs, in whatever capitals. */
export function useUsernameCheck(name: string, ownName?: string) {
  /** The last one that was about the name in the field. It stands until there is a newer one. */
  const [answer, setAnswer] = useState<Answer>();
  const asked = useRef<{ name: string; verdict: Promise<Verdict> }>(undefined);
  const typed = useRef(name);
  const own = ownName?.toLowerCase();
  useLayoutEffect(() => {
    typed.current = name;
  });

  /** The back end is asked once about a name, however many wait for the answer. */
  const check = useCallback(
    (wanted: string): Promise<Verdict> => {
      const ask = async (): Promise<Verdict> => {
        try {
          const appName = QVConfig.get('appName');
          const { available, suggestedUsername } = await askTwice(() =>
            validateDisplayName(wanted, appName),
          );
          if (typed.current !== wanted) return {};
          setAnswer({ name: wanted, isAvailable: available, suggestion: suggestedUsername });
          return { isFree: available };
        } catch (failure) {
          const code = codeOf(failure);
          QVAnalytics.trackDisplayNameAnalytics({ code });
          if (code === WRONG_CHARACTERS || code === WRONG_LENGTH) return { isForbidden: true };
          if (asked.current?.name === wanted) asked.current = undefined; // for another try
          return { failure };
        }
      };
      if (wanted.toLowerCase() === own) return Promise.resolve({ isFree: true });
      const isTooShort = wanted.length < constants.MINIMUM_USERNAME_LENGTH;
      if (isTooShort) return Promise.resolve({ isForbidden: true });
      if (asked.current?.name !== wanted) asked.current = { name: wanted, verdict: ask() };
      return asked.current.verdict;
    },
    [own],
  );

  const checkAtOnce = useEffectEvent(() => void check(name));
  useEffect(() => checkAtOnce(), []);
  useEffect(() => {
    const timer = setTimeout(() => void check(name), TYPING_PAUSE);
    return () => clearTimeout(timer);
  }, [name, check]);

  const isFree = name.toLowerCase() === own || (answer?.name === name && answer.isAvailable);
  return { answer, isFree, check };
}

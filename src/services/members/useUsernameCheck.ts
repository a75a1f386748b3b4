import { validateDisplayName } from 'quorvane-mendra-core';
import { useCallback, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { QVConfig } from '@/config/QVConfig';
import { getErrorCode } from '@/lib/failures';
import { retryOnce } from '@/lib/lostResponses';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';

/** Names are checked when the member stops typing. */
const TYPING_PAUSE_MS = 250;

type Availability = { name: string; isAvailable: boolean; suggestion?: string | null };

/** Only one field is set. None if the member has changed the name during the check. */
type CheckResult = {
  /** False if the name is taken. */
  isFree?: boolean;
  /** The back end doesn't allow names like this. */
  isForbidden?: boolean;
  /** Error of a request that failed. */
  failure?: unknown;
};

/** Error codes of the back end. */
const INVALID_CHARACTERS = 1270;
const INVALID_LENGTH = 1290;

/** Checks whether a name is available while it is typed. The member's own name always counts as available. */
export function useUsernameCheck(name: string, ownName?: string) {
  /** Response for the last name that was checked. */
  const [availability, setAvailability] = useState<Availability>();
  const lastCheck = useRef<{ name: string; result: Promise<CheckResult> }>(undefined);
  const currentName = useRef(name);
  const ownNameLowerCase = ownName?.toLowerCase();
  useLayoutEffect(() => {
    currentName.current = name;
  });

  /** Checks a name. Repeated checks of the same name share one request. */
  const check = useCallback(
    (username: string): Promise<CheckResult> => {
      const allowRetry = () => {
        if (lastCheck.current?.name === username) lastCheck.current = undefined;
      };
      const sendRequest = async (): Promise<CheckResult> => {
        try {
          const appName = QVConfig.get('appName');
          const { available, suggestedUsername } = await retryOnce(() =>
            validateDisplayName(username, appName),
          );
          if (currentName.current !== username) {
            allowRetry(); // the member may return to this name
            return {};
          }
          setAvailability({
            name: username,
            isAvailable: available,
            suggestion: suggestedUsername,
          });
          return { isFree: available };
        } catch (failure) {
          const code = getErrorCode(failure);
          QVAnalytics.trackDisplayNameAnalytics({ code });
          if (code === INVALID_CHARACTERS || code === INVALID_LENGTH) return { isForbidden: true };
          allowRetry();
          return { failure };
        }
      };
      if (username.toLowerCase() === ownNameLowerCase) return Promise.resolve({ isFree: true });
      const isTooShort = username.length < constants.MINIMUM_USERNAME_LENGTH;
      if (isTooShort) return Promise.resolve({ isForbidden: true });
      if (lastCheck.current?.name !== username)
        lastCheck.current = { name: username, result: sendRequest() };
      return lastCheck.current.result;
    },
    [ownNameLowerCase],
  );

  const checkImmediately = useEffectEvent(() => void check(name));
  useEffect(() => checkImmediately(), []);
  useEffect(() => {
    const timer = setTimeout(() => void check(name), TYPING_PAUSE_MS);
    return () => clearTimeout(timer);
  }, [name, check]);

  /** Whether the current name can be used. False until its check has succeeded. */
  const isFree =
    name.toLowerCase() === ownNameLowerCase ||
    (availability?.name === name && availability.isAvailable);
  return { availability, isFree, check };
}

import { validateDisplayName } from 'quorvane-mendra-core';
import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { QVConfig } from '@/config/QVConfig';
import { isNetworkFailure } from '@/platform/request';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { detailsOf } from '@/services/onboarding/showFailure';
import { member } from '@/services/session/appStore';

/** A name that is still being typed isn't asked about. */
const TYPING_PAUSE = 250;

type Answer = { name: string; isAvailable: boolean; suggestion?: string | null };

/** Finds out whether a name is free while it is typed. */
export function useUsernameCheck(name: string) {
  /** The last one that was about the name in the field. It stands until there is a newer one. */
  const [answer, setAnswer] = useState<Answer>();
  const asked = useRef<{ name: string; isFree: Promise<boolean> }>(undefined);

  /** Whether the member can have the name. The back end is asked once, however many wait for it. */
  const check = useCallback((wanted: string): Promise<boolean> => {
    const ask = async () => {
      try {
        const appName = QVConfig.get('appName');
        const { available, suggestedUsername } = await validateDisplayName(wanted, appName);
        if (member().displayName !== wanted) return false;
        setAnswer({ name: wanted, isAvailable: available, suggestion: suggestedUsername });
        return available;
      } catch (failure) {
        QVAnalytics.trackDisplayNameAnalytics(detailsOf(failure));
        if (isNetworkFailure(failure) && asked.current?.name === wanted) asked.current = undefined;
        return false;
      }
    };
    if (wanted.length < constants.MINIMUM_USERNAME_LENGTH) return Promise.resolve(false);
    if (asked.current?.name !== wanted) asked.current = { name: wanted, isFree: ask() };
    return asked.current.isFree;
  }, []);

  const checkAtOnce = useEffectEvent(() => void check(name));
  useEffect(() => checkAtOnce(), []);
  useEffect(() => {
    const timer = setTimeout(() => void check(name), TYPING_PAUSE);
    return () => clearTimeout(timer);
  }, [name, check]);

  return { answer, isFree: answer?.name === name && answer.isAvailable, check };
}

import { useEffect, useEffectEvent } from 'react';
import { appEvents } from '@/resources/appEvents';
import { useActions, useAppSelector } from '@/store';
import { openPrivacyNotice, openTermsOfUse } from './sections/pages';

/** Lets the settings arrive first. */
const DELAY = 500;

const pages: Partial<Record<string, () => void>> = {
  [appEvents.SETTINGS_PRIVACY_POLICY]: openPrivacyNotice,
  [appEvents.SETTINGS_TERMS_OF_USE]: openTermsOfUse,
};

/** A link may mean one of the legal pages: it opens from here, and Back leads to where its row stands. */
export function useLegalLink(scrollToEnd: () => void): void {
  const { setInitialDeepLink } = useActions();
  const link = useAppSelector(({ util }) => util.deeplink);
  const scroll = useEffectEvent(scrollToEnd);
  useEffect(() => {
    const open = pages[link];
    if (!open) return;
    setInitialDeepLink('');
    setTimeout(() => {
      scroll(); // now: a list behind another page stays where it is
      open();
    }, DELAY);
  }, [link, setInitialDeepLink]);
}

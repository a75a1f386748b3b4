import { useEffect, useEffectEvent } from 'react';
import type { SettingsParams } from '@/services/navigation/routeParams';
import { openPrivacyNotice, openTermsOfUse } from './sections/pages';

/** Lets the settings arrive first. */
const DELAY = 500;

const pages = { privacyPolicy: openPrivacyNotice, termsOfUse: openTermsOfUse };

/** A link may mean one of the legal pages: it opens from here, and Back leads to where its row stands. */
export function useLegalLink(page: SettingsParams['page'], onOpen: () => void): void {
  const open = useEffectEvent(() => {
    onOpen();
    if (page) pages[page]?.();
  });
  useEffect(() => {
    if (!page) return undefined;
    const timer = setTimeout(() => open(), DELAY);
    return () => clearTimeout(timer);
  }, [page]);
}

import { useEffect, useEffectEvent } from 'react';
import type { SettingsParams } from '@/services/navigation/routeParams';
import { openPrivacyNotice, openTermsOfUse } from './sections/pages';

/** The settings page's opening animation has ended after this time. */
const OPENING_MS = 500;

const pages = { privacyPolicy: openPrivacyNotice, termsOfUse: openTermsOfUse };

/** Opens the legal page that a link refers to, on top of the settings. `onOpen` is called just before. */
export function useLegalLink(page: SettingsParams['page'], onOpen: () => void): void {
  const open = useEffectEvent(() => {
    onOpen();
    if (page) pages[page]?.();
  });
  useEffect(() => {
    if (!page) return undefined;
    const timer = setTimeout(() => open(), OPENING_MS);
    return () => clearTimeout(timer);
  }, [page]);
}

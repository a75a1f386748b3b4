import { isBlockedOnPhones, isWebPageUrl, getSitePath } from '@/lib/siteUrls';
import { appEvents } from '@/resources/appEvents';
import { constants } from '@/resources/constants';
import { goTo } from '@/services/navigation/goTo';
import { followLink } from './followLink';
import { openExternalLink } from './openExternalLink';
import { convertToProcessableUrl } from './siteLinks';

/** Shared links to a post or a member open in the app's own screens, all others in the in-app browser. */
async function openPage(url: string): Promise<void> {
  const isShared = /^\/(thread|profile)\/?$/.test(getSitePath(url) ?? '');
  const link = isShared ? await convertToProcessableUrl(url) : url;
  if (isWebPageUrl(link)) goTo('WebBrowser', { title: url, url });
  // `convertToProcessableUrl` marks links to profiles as coming from an email, but this one comes from a member's text.
  else followLink({ link: link.replace(`/${appEvents.EMAIL_DIGEST_FROM}`, '') });
}

/** Opens a link from a member's text. Only email and web links are allowed. */
export function openLinkInText(url: string): void {
  if (url.startsWith(constants.MAIL_TO) || isBlockedOnPhones(url)) openExternalLink(url);
  else if (isWebPageUrl(url)) void openPage(url);
}

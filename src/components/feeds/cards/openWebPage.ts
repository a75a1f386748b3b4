import { openExternalLink } from '@/services/links/openExternalLink';

/** Opens a URL from another member's post. Only web pages: other schemes could start other apps on the phone. */
export function openWebPage(url = ''): void {
  if (/^https?:\/\//i.test(url)) openExternalLink(url);
}

import { openExternalLink } from '@/services/links/openExternalLink';

/** The address stands in another member's post: it may open a page, and nothing else on the phone. */
export function openWebAddress(url = ''): void {
  if (/^https?:\/\//i.test(url)) openExternalLink(url);
}

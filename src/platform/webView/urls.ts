/** Schemes that a browser handles itself. All others open other apps. */
const browserScheme = /^(https?|about|data|blob|javascript|file):/i;
const anyScheme = /^[a-z][a-z\d+.-]*:/i;

export const isForOtherApp = (url: string): boolean =>
  anyScheme.test(url) && !browserScheme.test(url);

/** Whether the URL is a web page. Others aren't loaded, because schemes like `javascript:` could run code that a member wrote. */
export const isPage = (url: string): boolean => /^https?:/i.test(url);

export function originOf(url: string): string | undefined {
  try {
    return new URL(url).origin;
  } catch {
    return undefined;
  }
}

/** Whether a link leads to another page of the same site, not just to an anchor. */
export function leadsToOtherPage(from: string, to: string): boolean {
  const [page] = from.split('#');
  return originOf(from) === originOf(to) && page !== to.split('#')[0];
}

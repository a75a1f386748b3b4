/** A browser's own schemes; all others belong to other apps. */
const ownScheme = /^(https?|about|data|blob|javascript|file):/i;
const anyScheme = /^[a-z][a-z\d+.-]*:/i;

export const isForOtherApp = (address: string): boolean =>
  anyScheme.test(address) && !ownScheme.test(address);

/** Nothing else is loaded: a page's own schemes could run what somebody wrote. */
export const isPage = (address: string): boolean => /^https?:/i.test(address);

export function originOf(address: string): string | undefined {
  try {
    return new URL(address).origin;
  } catch {
    return undefined;
  }
}

/** Whether a link leads to another page of the same site. */
export function leadsOn(from: string, to: string): boolean {
  const [page] = from.split('#');
  return originOf(from) === originOf(to) && page !== to.split('#')[0];
}

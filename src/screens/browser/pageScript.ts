import { siteOrigin, siteTokens } from '@/services/session/siteTokens';

/**
 * Runs in every page before its content. Pages of the product web site find the member's tokens in their storage; what
 * a former member left there goes. No other site gets them.
 */
export function pageScript(
  consentScript: string,
  member: Parameters<typeof siteTokens>[0],
): string {
  const steps = Object.entries(siteTokens(member)).map(([name, token]) =>
    token
      ? `localStorage.setItem(${JSON.stringify(name)}, ${JSON.stringify(token)});`
      : `localStorage.removeItem(${JSON.stringify(name)});`,
  );
  return `${consentScript}
;if (location.origin === ${JSON.stringify(siteOrigin())}) {
  ${steps.join('\n  ')}
}
true;`;
}

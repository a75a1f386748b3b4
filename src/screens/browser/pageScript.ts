import { siteOrigin, siteTokens } from '@/services/session/siteTokens';

/**
 * Returns a script that runs in every page before its content. On the product's own site, it stores the member's tokens, and removes
 * those of a previous member. Other sites get no tokens.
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

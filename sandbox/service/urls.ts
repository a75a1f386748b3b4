/** Paths served by the sandbox. Stored URLs omit the host, because phones and browsers use different ones. */
const ownPaths = ['/files/', '/site/'];

export const withHost = (json: string, origin: string): string =>
  ownPaths.reduce((text, path) => text.replaceAll(`"${path}`, `"${origin}${path}`), json);

export const withoutHost = (json: string, origin: string): string =>
  ownPaths.reduce((text, path) => text.replaceAll(`"${origin}${path}`, `"${path}`), json);

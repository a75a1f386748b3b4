/** What we serve ourselves. Its addresses are kept without a host: a phone and a browser reach us by different ones. */
const own = ['/files/', '/site/'];

export const withHost = (json: string, origin: string): string =>
  own.reduce((text, path) => text.replaceAll(`"${path}`, `"${origin}${path}`), json);

export const withoutHost = (json: string, origin: string): string =>
  own.reduce((text, path) => text.replaceAll(`"${origin}${path}`, `"${path}`), json);

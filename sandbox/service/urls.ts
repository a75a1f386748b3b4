/** Paths served by the sandbox. Stored URLs omit the host, because phones and browsers use different ones. */
const ownPaths = ['/files/', '/site/'];

const PHOTO_LIFETIME_MS = 14 * 24 * 60 * 60 * 1000;

/**
 * Adds an expiry time to the URLs of photos in posts and comments. As in the real feed service, the query is another one in each
 * response.
 */
export const signPhotoUrls = (json: string, time = Date.now()): string =>
  json.replace(
    /"(\/files\/(?:feeds|posts)\/[^"?]+)"/g,
    (_, path: string) => `"${path}?expires=${time + PHOTO_LIFETIME_MS}"`,
  );

export const withHost = (json: string, origin: string): string =>
  ownPaths.reduce(
    (text, path) => text.replaceAll(`"${path}`, `"${origin}${path}`),
    signPhotoUrls(json),
  );

export const withoutHost = (json: string, origin: string): string =>
  ownPaths
    .reduce((text, path) => text.replaceAll(`"${origin}${path}`, `"${path}`), json)
    .replace(/("\/files\/[^"?]+)\?expires=\d+"/g, '$1"');

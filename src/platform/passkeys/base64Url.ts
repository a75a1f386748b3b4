const isBase64Url = (text: string) => /^[\w-]+$/.test(text);

/** Converts base64 to base64url, without padding. */
export const toBase64Url = (base64: string): string =>
  base64.replaceAll('+', '-').replaceAll('/', '_').replace(/=+$/, '');

function textToBase64Url(text: string): string {
  const bytes = new TextEncoder().encode(text);
  return toBase64Url(btoa(String.fromCodePoint(...bytes)));
}

export function base64UrlToText(encoded: string): string {
  const base64 = encoded.replaceAll('-', '+').replaceAll('_', '/');
  const bytes = Uint8Array.from(atob(base64), (character) => character.codePointAt(0) ?? 0);
  return new TextDecoder().decode(bytes);
}

/** Encodes a user ID as base64url, unless the server has already done that. */
export const ensureBase64Url = (text: string): string =>
  isBase64Url(text) ? text : textToBase64Url(text);

import LinkifyIt, { type Match } from 'linkify-it';

// By default, linkify-it also finds URLs without "https://", and turns e-mail addresses into "mailto:" URLs. `null` turns off
// FTP URLs, and URLs that start with "//".
const linkify = new LinkifyIt().add('ftp:', null).add('//', null);

/**
 * URLs without "https://" that are certainly meant as such. Others may be a missing space between two sentences: in "It was so
 * hard.My doctor said", ".my" is a country's domain.
 */
const unmistakableUrl = /^www\.|\/|\.(com|org|net|gov|edu|uk)([:?#]|$)/i;

/** Returns the URLs and e-mail addresses in a text. */
export const findLinks = (text: string): Match[] =>
  (linkify.match(text) ?? []).filter(({ schema, raw }) => schema || unmistakableUrl.test(raw));

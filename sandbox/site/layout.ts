/*
 * Wraps the body of a page in a complete HTML document with inline styles, preview tags and,
 * unless hidden, a header that links to the home page. The style sheet is put together once on
 * loading, while `layout` runs for each page. Titles, descriptions and picture URLs are escaped on
 * insertion; the body is markup already and goes in unchanged.
 */
import { html, raw } from 'hono/html';
import { productName } from '../world/productName';

/** Font weights, with their names in the package @expo-google-fonts/roboto. Served at /site/fonts/<weight>.ttf. */
export const robotoFaces: Record<number, string> = { 400: '400Regular', 700: '700Bold' };
/**
 * The font route in index.ts looks weights up in the same record, so a new entry there is both
 * declared here and served.
 */
const fontFaces = Object.keys(robotoFaces).map(
  (weight) =>
    `@font-face { font-family: Roboto; font-weight: ${weight}; font-display: swap; src: url(/site/fonts/${weight}.ttf); }`,
);

/**
 * Needs `raw`, because browsers don't decode entities in a style element: an escaped quote or ">"
 * would break a rule. The rule for the logo, "header img", undoes the general one for "img"
 * although it comes first, as its selector is more specific.
 */
const styles = raw(`
  ${fontFaces.join('\n')}
  :root { color-scheme: light dark; --ground: #fffaf6; --ink: #2d2430; --soft: #6d6170; --line: #eadfd8; --accent: #db2464; }
  @media (prefers-color-scheme: dark) {
    :root { --ground: #1d181f; --ink: #f3ecef; --soft: #b9acb8; --line: #3a3140; --accent: #ff8fb8; }
  }
  body { margin: 0; background: var(--ground); color: var(--ink); font: 17px/1.55 Roboto, system-ui, sans-serif; }
  header, main { max-width: 640px; margin: 0 auto; padding: 16px; }
  header { border-bottom: 1px solid var(--line); }
  header a { color: var(--accent); font-size: 22px; font-weight: 700; text-decoration: none; }
  header img { width: auto; height: 36px; aspect-ratio: auto; border-radius: 0; }
  h1 { font-size: 26px; line-height: 1.25; margin: 8px 0 12px; text-wrap: balance; }
  h2 { font-size: 19px; line-height: 1.3; margin: 32px 0 8px; }
  a { color: var(--accent); }
  img { display: block; width: 100%; aspect-ratio: 3 / 2; object-fit: cover; border-radius: 12px; }
  img + h1 { margin-top: 20px; }
  small, .soft { color: var(--soft); font-size: 14px; }
  blockquote { margin: 20px 0; padding-left: 16px; border-left: 3px solid var(--accent); }
  li a { display: inline-block; padding: 8px 0; }
  ul.cards { list-style: none; margin: 0; padding: 0; display: grid; gap: 28px; }
  ul.cards a { color: inherit; text-decoration: none; display: block; padding: 0; }
  ul.cards h2 { margin: 12px 0 4px; }
  ul.cards p { margin: 0; }
  input, button { font: inherit; padding: 12px 16px; border-radius: 8px; border: 1px solid var(--soft); }
  label { display: block; margin-bottom: 4px; }
  input { width: 100%; box-sizing: border-box; margin-bottom: 16px; background: transparent; color: inherit; }
  button, a.button { display: inline-block; padding: 12px 24px; text-decoration: none; border: 0; border-radius: 24px; background: #db2464; color: #fff; font-weight: 700; }
`);

/**
 * What the `html` tag returns. A plain string doesn't fit this type, which keeps unescaped text
 * from being passed as a body.
 */
export type Html = ReturnType<typeof html>;

interface Page {
  /**
   * Appears only in the head, so the body has to bring its own h1.
   */
  title: string;
  body: Html;
  /**
   * Without it, the page has no description tag; the same goes for the picture.
   */
  description?: string;
  picture?: string;
  /** True for pages that the app opens with `?hideHeader=1`, because it shows its own header. */
  hideHeader: boolean;
}

export const layout = ({ title, body, description, picture, hideHeader }: Page) =>
  html`<!doctype html>
    <html lang="en">
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width, initial-scale=1" />
        <title>${title}</title>
        <meta property="og:title" content="${title}" />
        ${description && html`<meta property="og:description" content="${description}" />`}
        ${picture && html`<meta property="og:image" content="${picture}" />`}
        <style>
          ${styles}
        </style>
      </head>
      <body>
        ${
          hideHeader
            ? ''
            : html`<header>
                <a href="/site/"><img src="/logo.svg" alt="${productName}" /></a>
              </header>`
        }
        <main>${body}</main>
      </body>
    </html>`;

/*
 * Serves the sandbox's web pages: the home page, articles, static texts, the password form and a
 * notice for links into the app. For a GET request, `site` strips the trailing slashes from the
 * path, `pageAt` picks the content and `layout` wraps it in a full document; if `pageAt` returns
 * undefined, the same layout goes out with status 404. The home page, the category list and the
 * password form are built once on loading, the other bodies per request. The font route has to
 * stand before the catch-all route, which matches its paths too.
 */
import { readFile } from 'node:fs/promises';
import { Hono } from 'hono';
import type { Context } from 'hono';
import { html, raw } from 'hono/html';
import { seed } from '../seed';
import type { SeedArticle, SeedCategory } from '../seed/types';
import { productName } from '../world/productName';
import { robotoFaces, layout } from './layout';
import type { Html } from './layout';
import { notFound, pages } from './texts';
import type { TextPage } from './texts';

const isHeaderHidden = (context: Context) => context.req.query('hideHeader') === '1';

const textBody = ({ title, text }: TextPage): Html =>
  html`<h1>${title}</h1>
    ${text.split('\n\n').map((part) => {
      const [, id, heading] = /^# (?:\[(\w+)\] )?(.*)/.exec(part) ?? [];
      if (!heading) return html`<p>${part}</p>`;
      return html`<h2 ${id ? raw(`id="${id}"`) : ''}>${heading}</h2>`;
    })}`;

/**
 * Passes the hidden header on to links, so that an article opened from a list in the app has no
 * second header either.
 */
const headerQuery = (context: Context) => (isHeaderHidden(context) ? '?hideHeader=1' : '');

const articleList = (context: Context, { code, text }: SeedCategory) =>
  html`<h1>${text}</h1>
    <ul class="cards">
      ${seed.articles
        .filter(({ category }) => category === code)
        .map(
          (article) =>
            html`<li>
              <a href="/site/discover/${article.category}/${article.slug}/${headerQuery(context)}">
                <img src="/files/${article.picture}" alt="" />
                <h2>${article.title}</h2>
                <p class="soft">${article.summary}</p>
              </a>
            </li>`,
        )}
    </ul>`;

/** The app measures the reading progress by the element with the class "article-body". */
function articlePage(context: Context, article: SeedArticle) {
  // The page itself gets by with a path, but link previews need an absolute URL, so the host of
  // the request is added for them below. The article's body is inserted unescaped and therefore
  // has to be HTML.
  const picture = `/files/${article.picture}`;
  return layout({
    title: article.title,
    description: article.summary,
    picture: new URL(picture, context.req.url).href,
    hideHeader: isHeaderHidden(context),
    body: html`<article>
      <img src="${picture}" alt="" />
      <h1>${article.title}</h1>
      <small>${article.author}</small>
      <div class="article-body">${raw(article.body)}</div>
    </article>`,
  });
}

/**
 * The script sends the token from the page's own query together with the password. Without
 * `preventDefault` the browser would submit the form itself and reload the page without that
 * query. If the request fails, `response` is null and the last text is shown; if the server
 * refuses, its `message` is.
 */
const resetPassword = html`<h1>Choose a new password</h1>
  <form>
    <label for="password">New password</label>
    <input id="password" type="password" autocomplete="new-password" required />
    <button>Save</button>
    <p role="status"></p>
  </form>
  <script>
    document.querySelector('form').addEventListener('submit', async (event) => {
      event.preventDefault();
      const status = document.querySelector('[role=status]');
      const token = new URLSearchParams(location.search).get('token');
      const newPassword = document.querySelector('#password').value;
      const headers = { 'Content-Type': 'application/json' };
      const body = JSON.stringify({ token, newPassword });
      const url = '/core/shared/resetPassword';
      const response = await fetch(url, { method: 'POST', headers, body }).catch(() => null);
      status.textContent = response?.ok
        ? 'Saved. You can sign in with it now.'
        : ((await response?.json())?.message ?? 'We could not be reached. Please try again.');
    });
  </script>`;

const openApp = (page = '/') => html`<a class="button" href="${page}">Open the app</a>`;

/** Pages that the app opens as one of its screens. */
const screens = ['thread', 'profile', 'group', 'settings'];

/** Shown if a link to a screen of the app is opened in a browser. The button opens that screen: same path without "/site". */
function forMembers({ req }: Context) {
  // "/site/thread/42?a=1" becomes "/thread/42?a=1".
  const { pathname, search } = new URL(req.url);
  return html`<h1>This page is for members</h1>
    <p>Open the link on a phone that has the app, or sign in first.</p>
    ${openApp(pathname.replace(/^\/site/, '') + search)}`;
}

const categoryList = html`<ul>
  ${seed.categories.map(
    ({ code, text }) => html`<li><a href="/site/discover/${code}/">${text}</a></li>`,
  )}
</ul>`;

/**
 * The links take their text from `pages`, so these paths have to remain keys there.
 */
const home = html`<h1>Somebody who gets it is awake</h1>
  <p>A community for people who live with breast cancer, and for those who stand beside them.</p>
  ${openApp()}
  <h2>To read</h2>
  ${categoryList}
  <h2>Good to know</h2>
  <ul>
    ${['about-us', 'faq', 'health/app-community-guidelines', 'terms-of-use', 'privacy-policy'].map(
      (path) => html`<li><a href="/site/${path}/">${pages[path]?.title}</a></li>`,
    )}
  </ul>`;

/** Returns the page at a path without trailing slashes, or undefined. */
function pageAt(context: Context, path: string) {
  const show = (title: string, body: Html) =>
    layout({ title, hideHeader: isHeaderHidden(context), body });
  // "discover/food/soup" gives the folder "discover" and the name "soup". Without a slash there is
  // no name, and the searches below find nothing.
  const [folder, ...names] = path.split('/');
  const name = names.at(-1);

  if (path === '') return show(productName, home);
  if (path === 'reset-password') return show('New password', resetPassword);
  if (screens.includes(folder ?? '')) return show('For members', forMembers(context));
  if (path === 'discover')
    return show(
      'To read',
      html`<h1>To read</h1>
        ${categoryList}`,
    );
  if (folder === 'discover' || folder === 'articles') {
    // Only the last segment counts, so an article is found under "articles" as well as under any
    // category. Articles come first: a slug that equals a category's code would hide that
    // category.
    const article = seed.articles.find(({ slug }) => slug === name);
    if (article) return articlePage(context, article);
    const category = seed.categories.find(({ code }) => code === name);
    if (category) return show(category.text, articleList(context, category));
  }
  // A missing page in a folder shows the folder's own page, if it has one.
  const page = pages[path] ?? pages[folder ?? ''];
  return page && show(page.title, textBody(page));
}

/** The product's web site, limited to the pages that the app opens. */
export const site = () =>
  new Hono()
    .get('/fonts/:file{[0-9]+\\.ttf}', async (context, next) => {
      // `parseInt` stops at the dot: "400.ttf" gives 400. A weight that isn't listed goes on to
      // the route below and ends as a 404.
      const face = robotoFaces[parseInt(context.req.param('file'), 10)];
      if (!face) return next();
      const file = require.resolve(`@expo-google-fonts/roboto/${face}/Roboto_${face}.ttf`);
      return context.body(await readFile(file), 200, { 'Content-Type': 'font/ttf' });
    })
    .on('GET', ['/', '/:path{.*}'], (context) => {
      // The parameter is missing for the root path, which then counts as the empty path of the
      // home page.
      const page = pageAt(context, (context.req.param('path') ?? '').replace(/\/+$/, ''));
      if (page) return context.html(page);
      const { title } = notFound;
      const body = textBody(notFound);
      return context.html(layout({ title, hideHeader: isHeaderHidden(context), body }), 404);
    });

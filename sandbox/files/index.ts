/*
 * Answers file requests by trying routes in order: badges are drawn as SVG on request, recordings
 * go to `sendEpisode`, and images come from `sandbox.world.files` or, failing that, from the
 * assets folder. Photos under "feeds" and "posts" first have to pass the check of `expires`, which
 * also refuses a missing or non-numeric value. An upload is stored only at a path that has an
 * unexpired entry in `sandbox.pending.uploads`.
 */
import { join } from 'node:path';
import { serveStatic } from '@hono/node-server/serve-static';
import { getUserRoleTitle } from 'quorvane-mendra-core';
import { Hono } from 'hono';
import { badgeColors, badgeHeight as height } from '../core/profile/roles';
import { getUnexpired, type Sandbox } from '../sandbox';
import { badgeTitles } from './badgeTitles';
import { sendEpisode } from './episodes';
import { storeImageAt } from './store';

const cacheHeaders = { 'Cache-Control': 'public, max-age=3600' };

function badgeSvg(role: string): string {
  // A role without a listed title gets width 0 and an empty outline instead of an error.
  const { width = 0, outline = '' } = badgeTitles[getUserRoleTitle(role) ?? ''] ?? {};
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">
<rect width="${width}" height="${height}" rx="8" fill="${badgeColors[role]}"/>
<path fill="#fff" d="${outline}"/>
</svg>`;
}

/** Serves images and sound, uploaded by members or part of the sample community, and accepts uploads. */
export const fileService = (sandbox: Sandbox) =>
  new Hono()
    .get('/UserRoles/:name', (context) => {
      const role = context.req.param('name').replace(/\.svg$/, '');
      if (!badgeColors[role]) return context.notFound();
      return context.body(badgeSvg(role), 200, {
        ...cacheHeaders,
        'Content-Type': 'image/svg+xml',
      });
    })
    .get('/episodes/:key{[^.]+\\.mp3}', sendEpisode)
    // Photos in posts and comments, see `signPhotoUrls`.
    .get('/:folder{feeds|posts}/:name', (context, next) =>
      Number(context.req.query('expires')) > Date.now()
        ? next()
        : Promise.resolve(context.text('This URL has expired.', 403)),
    )
    .get('/:path{.+}', (context, next) => {
      // Looked up through `sandbox` on each request, because a reset replaces the world.
      const file = sandbox.world.files[context.req.param('path')];
      if (!file) return next();
      return context.body(new Uint8Array(Buffer.from(file.data, 'base64')), 200, {
        ...cacheHeaders,
        'Content-Type': file.type,
      });
    })
    .put('/:path{.+}', async (context) => {
      const path = context.req.param('path');
      if (!getUnexpired(sandbox.pending.uploads, path)) return context.json({}, 403);
      // Takes the type from the bytes and throws an `HttpError` with status 400 unless they start
      // like a supported image.
      storeImageAt(sandbox.world, path, Buffer.from(await context.req.arrayBuffer()));
      return context.json({});
    })
    .use(
      serveStatic({
        root: join(__dirname, '../assets'),
        // The assets folder has no "files" level, so "/files/a/b.png" is looked up as "/a/b.png".
        rewriteRequestPath: (path) => path.replace(/^\/files/, ''),
        onFound: (_path, context) => context.header('Cache-Control', cacheHeaders['Cache-Control']),
      }),
    );

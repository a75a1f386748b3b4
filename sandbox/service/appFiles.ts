/*
 * Serves a built browser app from a folder. `appFiles` turns the request path into a file name,
 * falls back to index.html for page routes, and passes other misses to the next handler. `send`
 * picks the cache headers and, if the client accepts Brotli, takes the body from `compress`, whose
 * cache is shared by the whole process and keyed by path and modification time.
 */
import { readFileSync, statSync } from 'node:fs';
import { extname, join, normalize } from 'node:path';
import { brotliCompressSync, constants } from 'node:zlib';
import type { Context, MiddlewareHandler } from 'hono';
import { getMimeType } from 'hono/utils/mime';
import { tryDecodeURIComponent } from 'hono/utils/url';

/** Formats that are already compressed. */
const compressedFormats = /\.(png|jpe?g|webp|woff2?|mp3)$/;
/** Files with a content hash in their name never change. */
const hashedNames = /^_expo\/|\.[0-9a-f]{32}\.|^fonts\//;

interface CompressedFile {
  modifiedAt: number;
  body: Buffer;
}
const compressedFiles = new Map<string, CompressedFile>();
/**
 * Brotli's default quality is 11, which is much slower; files are compressed while a request
 * waits.
 */
const fastCompression = { params: { [constants.BROTLI_PARAM_QUALITY]: 5 } };

/** Compresses each file once per process, even if several sandboxes serve it. */
function compress(file: string, modifiedAt: number): Buffer {
  const cached = compressedFiles.get(file);
  // A rebuilt file has another modification time, so its old entry is replaced rather than served.
  if (cached?.modifiedAt === modifiedAt) return cached.body;
  const body = brotliCompressSync(readFileSync(file), fastCompression);
  compressedFiles.set(file, { modifiedAt, body });
  return body;
}

/**
 * Returns undefined for folders too, so a path such as "/fonts" is not read as a file.
 */
const getModifiedAt = (file: string): number | undefined => {
  const stats = statSync(file, { throwIfNoEntry: false });
  return stats?.isFile() ? stats.mtimeMs : undefined;
};

function send(context: Context, root: string, name: string, modifiedAt: number) {
  const file = join(root, name);
  const shouldCompress =
    !compressedFormats.test(name) && context.req.header('accept-encoding')?.includes('br');
  const body = shouldCompress ? compress(file, modifiedAt) : readFileSync(file);
  return context.body(new Uint8Array(body), 200, {
    'Content-Type': getMimeType(name) ?? 'application/octet-stream',
    'Cache-Control': hashedNames.test(name) ? 'public, max-age=31536000, immutable' : 'no-cache',
    ...(shouldCompress && { 'Content-Encoding': 'br' }),
    Vary: 'Accept-Encoding',
  });
}

/** Serves the browser app compressed and with cache headers. Paths without a file extension get index.html. */
export const appFiles =
  (root: string): MiddlewareHandler =>
  async (context, next) => {
    // "/a/../b.js" becomes "b.js", and "/" becomes an empty name, which leads to index.html.
    const name = normalize(tryDecodeURIComponent(context.req.path)).replace(/^[/\\]+/, '');
    const isInsideRoot = !name.startsWith('..');
    const modifiedAt = isInsideRoot && name ? getModifiedAt(join(root, name)) : undefined;
    if (modifiedAt !== undefined) return send(context, root, name, modifiedAt);
    // "/profile" gets the page, while a missing "/logo.png" goes on to `next` instead of receiving
    // HTML.
    const pageModifiedAt = extname(name) ? undefined : getModifiedAt(join(root, 'index.html'));
    return pageModifiedAt === undefined
      ? next()
      : send(context, root, 'index.html', pageModifiedAt);
  };

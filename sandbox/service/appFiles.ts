import { readFileSync, statSync } from 'node:fs';
import { extname, join, normalize } from 'node:path';
import { brotliCompressSync, constants } from 'node:zlib';
import type { Context, MiddlewareHandler } from 'hono';
import { getMimeType } from 'hono/utils/mime';
import { tryDecodeURIComponent } from 'hono/utils/url';

/** What grows no smaller by compressing. */
const isPacked = /\.(png|jpe?g|webp|woff2?|mp3)$/;
/** Named by its content, so it never changes. */
const isLasting = /^_expo\/|\.[0-9a-f]{32}\.|^fonts\//;

interface Packed {
  /** When the file was written. */
  of: number;
  body: Buffer;
}
const packed = new Map<string, Packed>();
const quickly = { params: { [constants.BROTLI_PARAM_QUALITY]: 5 } };

/** Compresses each file once, however many sandboxes serve it. */
function pack(file: string, of: number): Buffer {
  const known = packed.get(file);
  if (known?.of === of) return known.body;
  const body = brotliCompressSync(readFileSync(file), quickly);
  packed.set(file, { of, body });
  return body;
}

const written = (file: string): number | undefined => {
  const found = statSync(file, { throwIfNoEntry: false });
  return found?.isFile() ? found.mtimeMs : undefined;
};

function send(context: Context, root: string, name: string, of: number) {
  const file = join(root, name);
  const isSmall = !isPacked.test(name) && context.req.header('accept-encoding')?.includes('br');
  const body = isSmall ? pack(file, of) : readFileSync(file);
  return context.body(new Uint8Array(body), 200, {
    'Content-Type': getMimeType(name) ?? 'application/octet-stream',
    'Cache-Control': isLasting.test(name) ? 'public, max-age=31536000, immutable' : 'no-cache',
    ...(isSmall && { 'Content-Encoding': 'br' }),
    Vary: 'Accept-Encoding',
  });
}

/** The browser app as any host would serve it: compressed, and kept by browsers. Its pages have no files of their own. */
export const appFiles =
  (root: string): MiddlewareHandler =>
  async (context, next) => {
    const name = normalize(tryDecodeURIComponent(context.req.path)).replace(/^[/\\]+/, '');
    const isInside = !name.startsWith('..');
    const of = isInside && name ? written(join(root, name)) : undefined;
    if (of !== undefined) return send(context, root, name, of);
    const page = extname(name) ? undefined : written(join(root, 'index.html'));
    return page === undefined ? next() : send(context, root, 'index.html', page);
  };

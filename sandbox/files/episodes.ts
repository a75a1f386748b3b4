import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Context } from 'hono';
import { seed } from '../seed';
import type { SeedPodcast } from '../seed/types';

/** All recordings are MP3 files with 40 kbit/s and no ID3 tag, so their size depends only on their length. */
const bytesPerSecond = 5000;

/** Each episode has its own URL, because the app stores the listening progress by URL. */
export const getEpisodeUrl = ({ key }: SeedPodcast): string => `/files/episodes/${key}.mp3`;

function parseRange(range: string | undefined, size: number) {
  const [, first = '', last = ''] = /^bytes=(\d*)-(\d*)$/.exec(range ?? '') ?? [];
  if (first === '' && last === '') return { start: 0, end: size };
  if (first === '') return { start: Math.max(0, size - Number(last)), end: size };
  return { start: Number(first), end: last === '' ? size : Math.min(size, Number(last) + 1) };
}

/** Sends the recording, or the byte range that the player requests. */
export function sendEpisode(context: Context): Response | Promise<Response> {
  const episode = seed.podcasts.find(({ key }) => `${key}.mp3` === context.req.param('key'));
  if (!episode || episode.trouble === 'missing') return context.notFound() as Response;
  if (episode.trouble === 'stalls') return new Promise(() => {});

  const size = episode.seconds * bytesPerSecond;
  const range = context.req.header('range');
  const { start, end } = parseRange(range, size);
  if (start >= end) return context.body(null, 416, { 'Content-Range': `bytes */${size}` });
  // The sample recordings are short, and are repeated until the episode is full.
  const recording = readFileSync(join(__dirname, '../assets', episode.sound));
  const bytes = Buffer.alloc(end, recording).subarray(start);
  return context.body(new Uint8Array(bytes), range ? 206 : 200, {
    'Accept-Ranges': 'bytes',
    'Cache-Control': 'public, max-age=3600',
    'Content-Length': String(end - start),
    'Content-Type': 'audio/mpeg',
    ...(range && { 'Content-Range': `bytes ${start}-${end - 1}/${size}` }),
  });
}

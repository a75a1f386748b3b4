import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Context } from 'hono';
import { seed } from '../seed';
import type { SeedPodcast } from '../seed/types';

/** All recordings are MP3 at 40 kilobits, without anything before their first note. */
const bytesPerSecond = 5000;

/** Each episode has one of its own: by it the app knows how far it was heard. */
export const episodeAddress = ({ key }: SeedPodcast): string => `/files/episodes/${key}.mp3`;

function partOf(range: string | undefined, size: number) {
  const [, first = '', last = ''] = /^bytes=(\d*)-(\d*)$/.exec(range ?? '') ?? [];
  if (first === '' && last === '') return { start: 0, end: size };
  if (first === '') return { start: Math.max(0, size - Number(last)), end: size };
  return { start: Number(first), end: last === '' ? size : Math.min(size, Number(last) + 1) };
}

/** The recording, or the part of it that a player jumps to. */
export function sendEpisode(context: Context): Response | Promise<Response> {
  const episode = seed.podcasts.find(({ key }) => `${key}.mp3` === context.req.param('key'));
  if (!episode || episode.trouble === 'missing') return context.notFound() as Response;
  if (episode.trouble === 'stalls') return new Promise(() => {});

  const size = episode.seconds * bytesPerSecond;
  const range = context.req.header('range');
  const { start, end } = partOf(range, size);
  if (start >= end) return context.body(null, 416, { 'Content-Range': `bytes */${size}` });
  const recording = readFileSync(join(__dirname, '../assets', episode.sound));
  const sound = Buffer.alloc(end, recording).subarray(start);
  return context.body(new Uint8Array(sound), range ? 206 : 200, {
    'Accept-Ranges': 'bytes',
    'Cache-Control': 'public, max-age=3600',
    'Content-Length': String(end - start),
    'Content-Type': 'audio/mpeg',
    ...(range && { 'Content-Range': `bytes ${start}-${end - 1}/${size}` }),
  });
}

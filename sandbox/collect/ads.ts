import type { Context } from 'hono';
import { withHost } from '../service/addresses';
import { bare } from '../world/bare';

type Creative = { image?: string; title: string; text: string; link: string };

const link = '/site/advertising-policy';
const tea: Creative = {
  image: '/files/ads/tea.png',
  title: 'Tea for slow mornings',
  text: 'Kettle & Kin',
  link,
};
const hats: Creative = {
  image: '/files/ads/hats.png',
  title: 'Soft hats for cool heads',
  text: 'Wool & Willow, knitted by hand',
  link,
};

/** By the size that the app asks for. */
export const creatives: Record<string, Creative[]> = bare({
  MEDIUM_RECTANGLE: [tea, hats],
  BANNER: [{ ...hats, image: undefined }],
  INTERSTITIAL: [{ ...tea, image: undefined, text: 'No caffeine, no hurry. From Kettle & Kin.' }],
});

/** What becomes of the requests for ads in the page, one after the other. */
const outcomes = ['ad', 'ad', 'none', 'ad', 'failure'] as const;

/** Chooses ads like the real service: it doesn't always have one, and isn't always there. */
export function adService() {
  const asked = new Map<string, number>();
  return async (context: Context) => {
    const { size = '' } = await context.req.json<{ size?: string }>();
    const known = creatives[size];
    if (!known) return context.json({ error: 'No such size' }, 400);
    const count = asked.get(size) ?? 0;
    asked.set(size, count + 1);

    const outcome = size === 'INTERSTITIAL' ? 'ad' : outcomes[count % outcomes.length];
    if (outcome === 'none') return context.body(null, 204);
    if (outcome === 'failure') return context.json({ error: 'Try again later' }, 503);
    const creative = JSON.stringify(known[count % known.length]);
    const json = withHost(creative, new URL(context.req.url).origin);
    return context.body(json, 200, { 'Content-Type': 'application/json' });
  };
}

import type { Context } from 'hono';
import { withHost } from '../service/urls';
import { withoutPrototype } from '../world/withoutPrototype';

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

/** Ads by the size that the app requests. */
export const creatives: Record<string, Creative[]> = withoutPrototype({
  MEDIUM_RECTANGLE: [tea, hats],
  BANNER: [{ ...hats, image: undefined }],
  INTERSTITIAL: [{ ...tea, image: undefined, text: 'No caffeine, no hurry. From Kettle & Kin.' }],
});

/** Results of consecutive requests for the same size, repeated after the last one. Interstitials always succeed. */
const outcomes = ['ad', 'ad', 'none', 'ad', 'failure'] as const;

/** Simulates an ad network, which sometimes has no ad and sometimes fails. */
export function adService() {
  const requestCounts = new Map<string, number>();
  return async (context: Context) => {
    const { size = '' } = await context.req.json<{ size?: string }>();
    const ads = creatives[size];
    if (!ads) return context.json({ error: 'No such size' }, 400);
    const count = requestCounts.get(size) ?? 0;
    requestCounts.set(size, count + 1);

    const outcome = size === 'INTERSTITIAL' ? 'ad' : outcomes[count % outcomes.length];
    if (outcome === 'none') return context.body(null, 204);
    if (outcome === 'failure') return context.json({ error: 'Try again later' }, 503);
    const creative = JSON.stringify(ads[count % ads.length]);
    const json = withHost(creative, new URL(context.req.url).origin);
    return context.body(json, 200, { 'Content-Type': 'application/json' });
  };
}

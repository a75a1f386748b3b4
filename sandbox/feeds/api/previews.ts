import type { JsonObject } from '../store/state';

const entities: Record<string, string> = {
  amp: '&',
  lt: '<',
  gt: '>',
  quot: '"',
  apos: "'",
  '#39': "'",
};

const decodeEntities = (text: string) =>
  text.replace(/&(amp|lt|gt|quot|apos|#39);/g, (entity, name: string) => entities[name] ?? entity);

function parseAttributes(tag: string): Record<string, string> {
  const matches = tag.matchAll(/([\w:-]+)\s*=\s*(?:"([^"]*)"|'([^']*)')/g);
  return Object.fromEntries(
    [...matches].map(([, name = '', double, single]) => [
      name.toLowerCase(),
      decodeEntities(double ?? single ?? ''),
    ]),
  );
}

/** Reads the link preview from the head of a page. Returns undefined if there is no title. */
function parsePreview(url: string, html: string): JsonObject | undefined {
  const meta = new Map<string, string>();
  for (const [tag] of html.matchAll(/<meta\b[^>]*>/gi)) {
    const { property, name, content } = parseAttributes(tag);
    const key = property ?? name;
    if (key && content && !meta.has(key)) meta.set(key, content);
  }
  const title =
    meta.get('og:title') ?? decodeEntities(/<title>([^<]*)/i.exec(html)?.[1]?.trim() ?? '');
  if (!title) return undefined;
  const image = meta.get('og:image');
  return {
    url,
    title,
    description: meta.get('og:description') ?? meta.get('description') ?? '',
    type: meta.get('og:type') ?? 'website',
    site_name: meta.get('og:site_name') ?? new URL(url).host,
    favicon: new URL('/favicon.ico', url).href,
    images: image ? [{ image: new URL(image, url).href }] : [],
  };
}

/** Previews of pages that members often share. Other web sites are never requested, so that everything works offline. */
const knownPages = [
  {
    url: 'https://www.cancer.gov/types/breast',
    title: 'Breast Cancer',
    description: 'Treatment, causes and prevention, screening, and research.',
    type: 'website',
    site_name: 'National Cancer Institute',
    images: [],
  },
  {
    url: 'https://www.nhs.uk/conditions/breast-cancer-in-women/',
    title: 'Breast cancer in women',
    description: 'Symptoms, tests, treatment and where to find support.',
    type: 'article',
    site_name: 'NHS',
    images: [],
  },
  {
    url: 'https://example.org/',
    title: 'Example Domain',
    description: 'A page that is there to be linked to.',
    type: 'website',
    site_name: 'example.org',
    images: [],
  },
];

const normalizeUrl = (url: string) => url.replace(/^https?:\/\/(www\.)?/i, '').replace(/\/$/, '');

export async function getPreview(url: string, ownOrigin: string): Promise<JsonObject | undefined> {
  const knownPage = knownPages.find((page) => normalizeUrl(page.url) === normalizeUrl(url));
  if (knownPage) return knownPage;
  if (!URL.canParse(url)) return undefined;
  const { origin, pathname } = new URL(url);
  if (origin !== ownOrigin || !pathname.startsWith('/site/')) return undefined;
  const page = await fetch(url);
  return page.ok ? parsePreview(url, await page.text()) : undefined;
}

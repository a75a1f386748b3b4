import type { Sandbox } from '../sandbox';
import type { Body } from '../service/body';
import { jsonService } from '../service/endpoints';
import type { Call } from '../service/endpoints';
import { Refusal } from '../service/refusal';
import { readFilter, type Fields } from './filters';
import { indexes, type Index } from './indexes';
import { Query, type Marks } from './words';

const EARTH_RADIUS = 6_371_000; // metres
const HALFWAY_ROUND = Math.PI * EARTH_RADIUS;
const radians = (degrees: number) => (degrees * Math.PI) / 180;

interface Position {
  lat: number;
  lng: number;
}

function distance(one: Position, other: Position): number {
  const half = (from: number, to: number) => Math.sin(radians(to - from) / 2) ** 2;
  const share =
    half(one.lat, other.lat) +
    Math.cos(radians(one.lat)) * Math.cos(radians(other.lat)) * half(one.lng, other.lng);
  return 2 * EARTH_RADIUS * Math.asin(Math.sqrt(share));
}

function positionOf(text: string): Position | undefined {
  if (!text) return undefined;
  const [lat = NaN, lng = NaN] = text.split(',').map(Number);
  if (Number.isNaN(lat + lng)) throw new Refusal(400, 'aroundLatLng: two numbers are expected');
  return { lat, lng };
}

const textOf = (value: unknown) =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : '';

function marked(record: Fields, { highlighted, snippets = [] }: Index, query: Query, marks: Marks) {
  const each = (fields: string[], mark: (text: string) => unknown) =>
    Object.fromEntries(fields.map((field) => [field, mark(textOf(record[field]))]));
  return {
    ...record,
    _highlightResult: each(highlighted, (text) => query.highlight(text, marks)),
    _snippetResult: each(snippets, (text) => query.snippet(text, marks)),
  };
}

/** The records that match, the best first. */
function find(sandbox: Sandbox, index: Index, query: Query, wanted: Body): Fields[] {
  const passes = readFilter(wanted.text('filters'));
  const preferred = wanted.text('optionalFilters');
  const isPreferred = preferred ? readFilter(preferred) : () => false;
  const centre = positionOf(wanted.text('aroundLatLng'));
  const radius = wanted.number('aroundRadius') ?? HALFWAY_ROUND;
  const away = ({ _geoloc: place }: Fields) =>
    centre && place ? distance(centre, place as Position) : Infinity;

  return index
    .records(sandbox)
    .filter((record) => passes(record) && (!centre || away(record) <= radius))
    .flatMap((record) => {
      const rank = query.rank(index.searched.map((field) => textOf(record[field])));
      const place = [centre ? away(record) : 0, isPreferred(record) ? 0 : 1, rank ?? 0];
      return rank === undefined ? [] : [{ record, place }];
    })
    .toSorted((one, other) => {
      const differences = one.place.map((value, at) => value - (other.place[at] ?? 0));
      return differences.find((difference) => difference !== 0) ?? 0;
    })
    .map(({ record }) => record);
}

function answer(sandbox: Sandbox, wanted: Body) {
  const started = performance.now();
  const name = wanted.text('indexName');
  const index = indexes[name];
  if (!index) throw new Refusal(404, `Index ${name} does not exist`);
  const text = wanted.text('query');
  const query = new Query(text);
  const hitsPerPage = wanted.number('hitsPerPage') ?? 20;
  const page = wanted.number('page') ?? 0;
  const found = find(sandbox, index, query, wanted);
  const marks = {
    before: wanted.text('highlightPreTag') || '<em>',
    after: wanted.text('highlightPostTag') || '</em>',
    ellipsis: wanted.text('snippetEllipsisText') || '…',
  };
  return {
    index: name,
    query: text,
    hits: found
      .slice(page * hitsPerPage, (page + 1) * hitsPerPage)
      .map((record) => marked(record, index, query, marks)),
    nbHits: found.length,
    page,
    nbPages: Math.ceil(found.length / hitsPerPage),
    hitsPerPage,
    processingTimeMS: Math.ceil(performance.now() - started),
  };
}

/** The search service. It looks through the community as it is at that moment, so what was written just now is found. */
export function searchService(sandbox: Sandbox) {
  const { service, add } = jsonService(sandbox, ({ message, status }) => ({ message, status }));
  add(
    {
      '/1/indexes/:all/queries': ({ body }: Call) => ({
        results: body.records('requests').map((wanted) => answer(sandbox, wanted)),
      }),
    },
    (call) => call,
  );
  return service;
}

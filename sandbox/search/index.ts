/*
 * Answers search requests from the records that the sandbox holds at that moment. For each
 * request, `search` looks up the index, checks the query, lets `findRecords` filter, rank and
 * sort, and then cuts out one page. Only the records of that page get their highlights. Nothing is
 * kept between requests, and invalid input throws an `HttpError`.
 */
import type { Sandbox } from '../sandbox';
import type { Body } from '../service/body';
import { jsonService } from '../service/endpoints';
import type { Call } from '../service/endpoints';
import { HttpError } from '../service/httpError';
import { parseFilter, type SearchRecord } from './filters';
import { indexes, type Index } from './indexes';
import { Query, type Marks } from './words';

/**
 * Counted in UTF-8 bytes and not in characters: an `é` takes two.
 */
const MAX_QUERY_BYTES = 512;
const EARTH_RADIUS = 6_371_000; // metres
/**
 * Half the circumference, about 20,015 km, is the longest distance that two points on the sphere
 * can have. As the default radius, it admits each record that has a position.
 */
const MAX_DISTANCE = Math.PI * EARTH_RADIUS;
const toRadians = (degrees: number) => (degrees * Math.PI) / 180;

interface Position {
  lat: number;
  lng: number;
}

/**
 * Uses the haversine formula for the distance along the surface, in metres. One degree of latitude
 * on the same meridian gives about 111,195.
 */
function getDistance(a: Position, b: Position): number {
  const haversine = (from: number, to: number) => Math.sin(toRadians(to - from) / 2) ** 2;
  const haversineSum =
    haversine(a.lat, b.lat) +
    Math.cos(toRadians(a.lat)) * Math.cos(toRadians(b.lat)) * haversine(a.lng, b.lng);
  return 2 * EARTH_RADIUS * Math.asin(Math.sqrt(haversineSum));
}

function parsePosition(text: string): Position | undefined {
  if (!text) return undefined;
  const [lat = NaN, lng = NaN] = text.split(',').map(Number);
  // The sum is NaN as soon as one part is, so one check covers both. The text `43.07` has no
  // second part, so `lng` stays NaN and the request is refused.
  if (Number.isNaN(lat + lng)) throw new HttpError(400, 'aroundLatLng: two numbers are expected');
  return { lat, lng };
}

/**
 * Numbers can be searched as text, but lists, flags and missing values become empty and match no
 * word. This is why lists need a joined text field of their own to be found.
 */
const toText = (value: unknown) =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : '';

function withHighlights(
  record: SearchRecord,
  { highlightedFields, snippetFields = [] }: Index,
  query: Query,
  marks: Marks,
) {
  // Numbers and missing fields have no entry.
  const markFields = (fields: string[], mark: (text: string) => unknown) =>
    Object.fromEntries(
      fields
        .filter((field) => typeof record[field] === 'string')
        .map((field) => [field, mark(toText(record[field]))]),
    );
  return {
    ...record,
    _highlightResult: markFields(highlightedFields, (text) => query.highlight(text, marks)),
    _snippetResult: markFields(snippetFields, (text) => query.snippet(text, marks)),
  };
}

/** Returns the matching records: nearest first if there is a position, then preferred records, then the best matches. */
function findRecords(sandbox: Sandbox, index: Index, query: Query, request: Body): SearchRecord[] {
  const matchesFilter = parseFilter(request.text('filters'), index.filterFields);
  const preferred = request.text('optionalFilters');
  // Without optional filters, each record gets the same key, and the next key decides.
  const isPreferred = preferred ? parseFilter(preferred, index.filterFields) : () => false;
  const centre = parsePosition(request.text('aroundLatLng'));
  const radius = request.number('aroundRadius') ?? MAX_DISTANCE;
  // A record without a position is infinitely far away. If the request has a centre, such a record
  // therefore fails the radius check and is left out.
  const getDistanceFromCentre = ({ _geoloc: position }: SearchRecord) =>
    centre && position ? getDistance(centre, position as Position) : Infinity;

  return index
    .records(sandbox)
    .filter(
      (record) => matchesFilter(record) && (!centre || getDistanceFromCentre(record) <= radius),
    )
    .flatMap((record) => {
      // The order of `searchedFields` matters here, because the rank is the index of the field
      // that contains the query's first word.
      const rank = query.rank(index.searchedFields.map((field) => toText(record[field])));
      // Keys are compared from left to right, smaller first. Without a centre, the distance must
      // be 0: Infinity minus Infinity is NaN, which would count as a difference and hide the later
      // keys.
      const sortKeys = [
        centre ? getDistanceFromCentre(record) : 0,
        isPreferred(record) ? 0 : 1,
        rank ?? 0,
      ];
      // An undefined rank means that a word of the query was not found, so the record is dropped.
      // Rank 0 is the best match and has to stay.
      return rank === undefined ? [] : [{ record, sortKeys }];
    })
    .toSorted((a, b) => {
      // The first difference that is not 0 decides. Keys [0, 1, 0] and [0, 0, 2] differ by [0, 1,
      // -2], so the second record goes first. If all keys are equal, the stable sort keeps the
      // order of the index.
      const differences = a.sortKeys.map((key, i) => key - (b.sortKeys[i] ?? 0));
      return differences.find((difference) => difference !== 0) ?? 0;
    })
    .map(({ record }) => record);
}

function search(sandbox: Sandbox, request: Body) {
  const startedAt = performance.now();
  const name = request.text('indexName');
  const index = indexes[name];
  if (!index) throw new HttpError(404, `Index ${name} does not exist`);
  const text = request.text('query');
  if (Buffer.byteLength(text) > MAX_QUERY_BYTES)
    throw new HttpError(400, `query: longer than ${MAX_QUERY_BYTES} bytes`);
  const query = new Query(text);
  const hitsPerPage = request.number('hitsPerPage') ?? 20;
  // Pages count from 0. With 20 hits per page, page 1 holds the records 20 to 39.
  const page = request.number('page') ?? 0;
  const matchingRecords = findRecords(sandbox, index, query, request);
  // An empty text falls back to the default as well, because of `||`.
  const marks = {
    before: request.text('highlightPreTag') || '<em>',
    after: request.text('highlightPostTag') || '</em>',
    ellipsis: request.text('snippetEllipsisText') || '…',
  };
  // `nbHits` counts the matches on all pages: 45 matches at 20 per page give 3 pages.
  return {
    index: name,
    query: text,
    hits: matchingRecords
      .slice(page * hitsPerPage, (page + 1) * hitsPerPage)
      .map((record) => withHighlights(record, index, query, marks)),
    nbHits: matchingRecords.length,
    page,
    nbPages: Math.ceil(matchingRecords.length / hitsPerPage),
    hitsPerPage,
    processingTimeMS: Math.ceil(performance.now() - startedAt),
  };
}

/** The search service. It searches the stored records directly, so changes are found immediately. */
export function searchService(sandbox: Sandbox) {
  const { service, add } = jsonService(sandbox, ({ message, status }) => ({ message, status }));
  // The results keep the order of the requests. If one request throws, the whole call fails,
  // including the requests that were valid.
  add(
    {
      // The client sends `*` here. The body names the index of each query.
      '/1/indexes/:all/queries': ({ body }: Call) => ({
        results: body.records('requests').map((request) => search(sandbox, request)),
      }),
    },
    (call) => call,
  );
  return service;
}

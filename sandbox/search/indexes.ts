/*
 * Defines what each index contains and how its fields may be used. Each entry in `indexes` joins a
 * function that builds records with lists of field names, which the search uses to filter, rank
 * and mark them. Posts, members and suggestions are built from the current state of the sandbox on
 * each call, so a change needs no separate indexing step. Suggestions depend on the posts, while
 * articles and podcasts come from fixed data.
 */
import {
  AppName,
  convertPodcastToStreamFormat,
  convertToUserResponseObject,
  getAge,
} from 'quorvane-mendra-core';
import { memberRecord } from '../core/profile/records';
import { articleCarousels } from '../feeds/store/articles';
import { findTownByText, findTownByZip } from '../geocode/places';
import type { Sandbox } from '../sandbox';
import { seed } from '../seed';
import { signPhotoUrls } from '../service/urls';
import { podcasts } from '../world/articles';
import { withoutPrototype } from '../world/withoutPrototype';
import type { Member, World } from '../world/types';
import type { SearchRecord } from './filters';
import { suggestions } from './suggestions';
import { Query } from './words';

/**
 * The names in the lists must be keys of the records that `records` builds. A misspelled name
 * raises no error; the field just counts as empty.
 */
export interface Index {
  /** Returns all records. Those that match equally well keep this order. */
  records: (sandbox: Sandbox) => SearchRecord[];
  /** The fields with texts or flags that filters can use. */
  filterFields: string[];
  /** The searched fields, most important first. */
  searchedFields: string[];
  /** Fields that are returned in full, with the matching words marked. */
  highlightedFields: string[];
  /** Like `highlightedFields`, but shortened to the words around the first match. */
  snippetFields?: string[];
}

/**
 * Works as an allowlist: other properties of a stored post do not get into the results.
 */
const postFields = [
  'id',
  'verb',
  'feedId',
  'feedName',
  'actor',
  'object',
  'mentionedUsers',
  'time',
  'attachments',
  'permissions',
  'is_pinned_live',
];

/** The index contains the URLs that photos had when the post was written. After some days, they have expired. */
const withOriginalPhotoUrls = ({ attachments, time }: SearchRecord): unknown =>
  attachments &&
  JSON.parse(signPhotoUrls(JSON.stringify(attachments), Date.parse(`${String(time)}Z`)));

function postRecords({ world, feeds }: Sandbox): SearchRecord[] {
  // A group may have no feed yet, which counts as an empty one.
  const ids = world.groups.flatMap(({ id }) => feeds.state.feeds[`group:${id}`] ?? []);
  const posts: SearchRecord[] = ids.map((id) => ({ ...feeds.getPost(id) }));
  return posts
    .filter(({ verb }) => verb === 'post')
    .map((post) => ({
      ...Object.fromEntries(postFields.map((field) => [field, post[field]])),
      objectID: post.id,
      attachments: withOriginalPhotoUrls(post),
    }))
    .toSorted((a: SearchRecord, b: SearchRecord) => (String(a.time) < String(b.time) ? 1 : -1));
}

/**
 * Tries the name of the town first and the zip code only if that finds nothing. If both fail, the
 * member has no position and does not appear in searches around a place.
 */
function getPosition({ profile: { place } }: Member): { lat: number; lng: number } | undefined {
  const town = findTownByText(`${place.town}, ${place.state}`) ?? findTownByZip(place.zipCode);
  return town && { lat: town[3], lng: town[4] };
}

/**
 * The search reads only texts and numbers, so a list has to be joined before its items can be
 * found. A missing list gives an empty text.
 */
const joinTexts = (texts?: string[]) => (texts ?? []).join(', ');

/**
 * Returns a member as the search finds them. Leaves out private data, so that nobody can search for it: the ages of the
 * member's children, and the location if the member hides it.
 */
function toSearchRecord(world: World, member: Member): SearchRecord {
  const fullRecord = memberRecord(world, member, member);
  const { locationInfo } = fullRecord.userProfile;
  // The private parts are emptied before the conversion, so that no field which it derives from
  // them can reveal them.
  const userProfile = {
    ...fullRecord.userProfile,
    dependentOptions: [],
    locationInfo: member.settings.showLocation ? locationInfo : null,
  };
  const record = convertToUserResponseObject({ ...fullRecord, userProfile }, false, AppName.VDR);
  const { birthDate, yearDiagnosed } = member.profile;
  // These fields follow the spread and win over fields of the same name. The age is worked out
  // anew from the birth date for each search; without a birth date it is undefined, and no filter
  // on age matches. `_geoloc` follows the same setting as `locationInfo`, because a search by
  // distance would otherwise give away a hidden location.
  return {
    ...record,
    objectID: member.id,
    age: birthDate ? getAge(new Date(birthDate)) : undefined,
    notDiagnosedYet: !yearDiagnosed,
    medicationNameListCsv: joinTexts(record.medicationNameList),
    comorbidityTextListCsv: joinTexts(record.comorbidityTextList),
    dietTextListCsv: joinTexts(record.dietTextList),
    conditionTestTextListCsv: joinTexts(record.conditionTestTextList),
    personalityTypeTextListCsv: joinTexts(record.personalityTypeTextList),
    symptomTextListCsv: joinTexts(record.symptomTextList),
    topicsTextListCsv: joinTexts(record.topicsTextList),
    _geoloc: member.settings.showLocation ? getPosition(member) : undefined,
  };
}

/**
 * Members who are not open to the community are left out entirely. The newest members come first,
 * which also decides between equally good matches.
 */
const memberRecords = ({ world }: Sandbox): SearchRecord[] =>
  Object.values(world.members)
    .filter(({ settings }) => settings.openToCommunity)
    .toSorted((a, b) => b.created - a.created)
    .map((member) => toSearchRecord(world, member));

/**
 * The prefixes keep the two kinds apart: an article and a podcast that both had the id 7 would
 * become `article:7` and `podcast:7`. Articles precede podcasts when they match equally well.
 */
const articleRecords = (): SearchRecord[] => [
  ...articleCarousels(seed).flatMap(({ recommended_articles: articles }) =>
    (articles as SearchRecord[]).map((article) => ({
      ...article,
      foreign_id: `article:${String(article.id)}`,
      objectID: `article:${String(article.id)}`,
    })),
  ),
  ...podcasts.map((podcast) => ({
    ...convertPodcastToStreamFormat(podcast),
    foreign_id: `podcast:${podcast._id}`,
    objectID: `podcast:${podcast._id}`,
    datePublished: podcast.lastUpdated,
  })),
];

/** Suggests only queries that match at least one post. */
function suggestionRecords(sandbox: Sandbox): SearchRecord[] {
  // The texts are collected once, since each suggestion is compared with them. The check below has
  // to be against undefined, because a match in the only text has rank 0, which is falsy.
  const texts = postRecords(sandbox).map(({ object }) => String(object));
  return suggestions
    .filter((query) => texts.some((text) => new Query(query).rank([text]) !== undefined))
    .map((query) => ({ objectID: query, query }));
}

/**
 * Longer texts, returned as snippets. The names ending in `Csv` are the joined lists that
 * `toSearchRecord` adds, so both places must change together.
 */
const textFields = [
  'aboutMe',
  'medicationNameListCsv',
  'comorbidityTextListCsv',
  'dietTextListCsv',
  'conditionTestTextListCsv',
  'personalityTypeTextListCsv',
  'symptomTextListCsv',
  'topicsTextListCsv',
  'workStatusText',
];
/**
 * Short facts, returned in full. Numbers such as the age can be searched too, but get no
 * highlight.
 */
const factFields = [
  'age',
  'location',
  'state',
  'diseaseTypeName',
  'yearDiagnosed',
  'relationshipStatusText',
];

/**
 * `Partial` makes a lookup by an unknown name possibly undefined for the compiler, so `search` has
 * to deal with it. In `vdr_users`, the position in `searchedFields` is the rank: a first word
 * found in `displayName` ranks 0, and one found only in `aboutMe` ranks 7, after the six facts.
 */
export const indexes: Partial<Record<string, Index>> = withoutPrototype({
  vdr_queries: {
    records: suggestionRecords,
    filterFields: [],
    searchedFields: ['query'],
    highlightedFields: ['query'],
  },
  vdr_social: {
    records: postRecords,
    filterFields: ['feedId'],
    searchedFields: ['object'],
    highlightedFields: ['object'],
  },
  vdr_users: {
    records: memberRecords,
    filterFields: [
      'diseaseTypeCode',
      'genderCode',
      'medicationCodeList',
      'notDiagnosedYet',
      'symptomCodeList',
      'topicsCodeList',
      'treatmentCode',
    ],
    searchedFields: ['displayName', ...factFields, ...textFields],
    highlightedFields: factFields,
    snippetFields: textFields,
  },
  vdr_discover: {
    records: articleRecords,
    filterFields: ['type'],
    searchedFields: ['title', 'description', 'categoryText', 'author'],
    highlightedFields: ['title'],
  },
});

import {
  AppName,
  convertPodcastToStreamFormat,
  convertToUserResponseObject,
  getAge,
} from 'quorvane-mendra-core';
import { memberRecord } from '../core/profile/records';
import { articleCarousels } from '../feeds/store/articles';
import { townNamed, townOfZip } from '../geocode/places';
import type { Sandbox } from '../sandbox';
import { seed } from '../seed';
import { podcasts } from '../world/articles';
import { bare } from '../world/bare';
import type { Member, World } from '../world/types';
import type { Fields } from './filters';
import { suggestions } from './suggestions';
import { Query } from './words';

export interface Index {
  /** In the order in which they are listed when they match alike. */
  records: (sandbox: Sandbox) => Fields[];
  /** The fields that are searched, the weightiest first. */
  searched: string[];
  /** What comes back marked: whole, or as the words around the match. */
  highlighted: string[];
  snippets?: string[];
}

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

function postRecords({ world, feeds }: Sandbox): Fields[] {
  const ids = world.groups.flatMap(({ id }) => feeds.state.feeds[`group:${id}`] ?? []);
  const posts: Fields[] = ids.map((id) => ({ ...feeds.getPost(id) }));
  return posts
    .filter(({ verb }) => verb === 'post')
    .map((post) => ({
      ...Object.fromEntries(postFields.map((field) => [field, post[field]])),
      objectID: post.id,
    }))
    .toSorted((one: Fields, other: Fields) => (String(one.time) < String(other.time) ? 1 : -1));
}

function positionOf({ profile: { place } }: Member): Fields | undefined {
  const town = townNamed(`${place.town}, ${place.state}`) ?? townOfZip(place.zipCode);
  return town && { lat: town[3], lng: town[4] };
}

const listed = (texts?: string[]) => (texts ?? []).join(', ');

/** Nobody finds members by what only they may see: how old their children are, or a place that they don't show. */
function searchRecord(world: World, member: Member): Fields {
  const whole = memberRecord(world, member, member);
  const { locationInfo } = whole.userProfile;
  const userProfile = {
    ...whole.userProfile,
    dependentOptions: [],
    locationInfo: member.settings.showLocation ? locationInfo : null,
  };
  const record = convertToUserResponseObject({ ...whole, userProfile }, false, AppName.VDR);
  const { birthDate, yearDiagnosed } = member.profile;
  return {
    ...record,
    objectID: member.id,
    age: birthDate ? getAge(new Date(birthDate)) : undefined,
    notDiagnosedYet: !yearDiagnosed,
    medicationNameListCsv: listed(record.medicationNameList),
    comorbidityTextListCsv: listed(record.comorbidityTextList),
    dietTextListCsv: listed(record.dietTextList),
    conditionTestTextListCsv: listed(record.conditionTestTextList),
    personalityTypeTextListCsv: listed(record.personalityTypeTextList),
    symptomTextListCsv: listed(record.symptomTextList),
    topicsTextListCsv: listed(record.topicsTextList),
    _geoloc: member.settings.showLocation ? positionOf(member) : undefined,
  };
}

const memberRecords = ({ world }: Sandbox): Fields[] =>
  Object.values(world.members)
    .filter(({ settings }) => settings.openToCommunity)
    .toSorted((one, other) => other.created - one.created)
    .map((member) => searchRecord(world, member));

const articleRecords = (): Fields[] => [
  ...articleCarousels(seed).flatMap(({ recommended_articles: articles }) =>
    (articles as Fields[]).map((article) => ({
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

/** Only what finds something is suggested. */
function suggestionRecords(sandbox: Sandbox): Fields[] {
  const texts = postRecords(sandbox).map(({ object }) => String(object));
  return suggestions
    .filter((query) => texts.some((text) => new Query(query).rank([text]) !== undefined))
    .map((query) => ({ objectID: query, query }));
}

const matchedTexts = [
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
const facts = [
  'age',
  'location',
  'state',
  'diseaseTypeName',
  'yearDiagnosed',
  'relationshipStatusText',
];

export const indexes: Partial<Record<string, Index>> = bare({
  vdr_queries: { records: suggestionRecords, searched: ['query'], highlighted: ['query'] },
  vdr_social: { records: postRecords, searched: ['object'], highlighted: ['object'] },
  vdr_users: {
    records: memberRecords,
    searched: ['displayName', ...facts, ...matchedTexts],
    highlighted: facts,
    snippets: matchedTexts,
  },
  vdr_discover: {
    records: articleRecords,
    searched: ['title', 'description', 'categoryText', 'author'],
    highlighted: ['title'],
  },
});

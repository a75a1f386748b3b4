import type { MatchSource } from 'quorvane-mendra-core';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';

const {
  COMPONENT_COMMUNITY_ALL_MEMBERS_LIST,
  COMPONENT_COMMUNITY_MATCH_CAROUSEL,
  COMPONENT_COMMUNITY_MATCH_CAROUSEL_LATEST,
  COMPONENT_COMMUNITY_ONLINE_LIST,
  COMPONENT_FEED,
  COMPONENT_FULL_USER_PROFILE,
  COMPONENT_GROUP_CHAT,
  COMPONENT_SEARCH,
} = constants;
const { SOURCE } = analyticsEvents.MATCH_REQUEST;
const { ALL, LATEST_MATCH, ONLINE, RECOMMENDED } = analyticsEvents.MP_ACTIONS;

/** The screens that led to a conversation, the first one first. */
export type PreviousComponents = readonly string[];

const requestSources: Partial<Record<string, MatchSource>> = {
  [COMPONENT_COMMUNITY_ONLINE_LIST]: SOURCE.ONLINE,
  [COMPONENT_COMMUNITY_ALL_MEMBERS_LIST]: SOURCE.ALL_MEMBERS,
  [COMPONENT_GROUP_CHAT]: SOURCE.GROUPS,
  [COMPONENT_FEED]: SOURCE.FEED,
  [COMPONENT_SEARCH]: SOURCE.SEARCH,
};

/** Where the back end counts a match request to. */
export function matchRequestSource(previous: PreviousComponents): MatchSource {
  const source = previous.map((name) => requestSources[name]).find(Boolean);
  if (!source) QVErrorTracker.notify(new Error('Match request source parameter is missing.'));
  return source ?? SOURCE.GROUPS;
}

const lists: Partial<Record<string, string>> = {
  [COMPONENT_COMMUNITY_MATCH_CAROUSEL]: RECOMMENDED,
  [COMPONENT_COMMUNITY_MATCH_CAROUSEL_LATEST]: LATEST_MATCH,
  [COMPONENT_COMMUNITY_ONLINE_LIST]: ONLINE,
  [COMPONENT_COMMUNITY_ALL_MEMBERS_LIST]: ALL,
};
/** These lead to a conversation through a profile alone. */
const pages: Partial<Record<string, string>> = {
  [COMPONENT_FEED]: analyticsEvents.FROM.FEED,
  [COMPONENT_SEARCH]: analyticsEvents.FROM.SEARCH,
};

/** What analytics learns of the way to a sent message. */
export function messageSource(previous: PreviousComponents): {
  from?: string;
  profileType?: string;
} {
  const [before = '', last = ''] = ['', '', ...previous].slice(-2);
  const isProfile = last === COMPONENT_FULL_USER_PROFILE;
  const from = isProfile ? (lists[before] ?? pages[before]) : lists[last];
  const { COLLAPSED, FULL } = analyticsEvents.PROFILE;
  return from ? { from, profileType: isProfile ? FULL : COLLAPSED } : {};
}

/** The same for both members. */
export const matchId = (one?: string, other?: string): string | undefined =>
  one && other ? [one, other].sort((a, b) => a.localeCompare(b)).join('-') : undefined;

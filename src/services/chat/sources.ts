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

/** The screens that led to a conversation, oldest first. */
export type PreviousComponents = readonly string[];

const requestSources: Partial<Record<string, MatchSource>> = {
  [COMPONENT_COMMUNITY_ONLINE_LIST]: SOURCE.ONLINE,
  [COMPONENT_COMMUNITY_ALL_MEMBERS_LIST]: SOURCE.ALL_MEMBERS,
  [COMPONENT_GROUP_CHAT]: SOURCE.GROUPS,
  [COMPONENT_FEED]: SOURCE.FEED,
  [COMPONENT_SEARCH]: SOURCE.SEARCH,
};

/** Returns the source of a match request for the back end's statistics. */
export function matchRequestSource(previous: PreviousComponents): MatchSource {
  const source = previous.map((name) => requestSources[name]).find(Boolean);
  if (!source) QVErrorTracker.notify(new Error('Match request source parameter is missing.'));
  return source ?? SOURCE.GROUPS;
}

const listSources: Partial<Record<string, string>> = {
  [COMPONENT_COMMUNITY_MATCH_CAROUSEL]: RECOMMENDED,
  [COMPONENT_COMMUNITY_MATCH_CAROUSEL_LATEST]: LATEST_MATCH,
  [COMPONENT_COMMUNITY_ONLINE_LIST]: ONLINE,
  [COMPONENT_COMMUNITY_ALL_MEMBERS_LIST]: ALL,
};
/** From these screens, members only get to a conversation through a profile. */
const profileSources: Partial<Record<string, string>> = {
  [COMPONENT_FEED]: analyticsEvents.FROM.FEED,
  [COMPONENT_SEARCH]: analyticsEvents.FROM.SEARCH,
};

/** Returns how the signed-in member got to the conversation, for analytics. */
export function messageSource(previous: PreviousComponents): {
  from?: string;
  profileType?: string;
} {
  const [beforeLast = '', last = ''] = ['', '', ...previous].slice(-2);
  const isProfile = last === COMPONENT_FULL_USER_PROFILE;
  const from = isProfile
    ? (listSources[beforeLast] ?? profileSources[beforeLast])
    : listSources[last];
  const { COLLAPSED, FULL } = analyticsEvents.PROFILE;
  return from ? { from, profileType: isProfile ? FULL : COLLAPSED } : {};
}

/** Returns an id for a pair of members, which doesn't depend on their order. */
export const matchId = (firstId?: string, secondId?: string): string | undefined =>
  firstId && secondId
    ? [firstId, secondId].sort((a, b) => a.localeCompare(b)).join('-')
    : undefined;

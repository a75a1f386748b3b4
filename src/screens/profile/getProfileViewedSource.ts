import { analyticsEvents } from '@/resources/analyticsEvents';

const { SOURCE } = analyticsEvents.MATCH_REQUEST;

const sources = new Map<string, string>([
  ['COMPONENT_1_ON_1_CHAT', SOURCE.CHAT_1_ON_1],
  ['COMPONENT_COMMUNITY_ONLINE_LIST', SOURCE.ONLINE],
  ['COMPONENT_COMMUNITY_ALL_MEMBERS_LIST', SOURCE.ALL_MEMBERS],
  ['COMPONENT_GROUP_CHAT', SOURCE.GROUPS],
  ['COMPONENT_FEED', SOURCE.FEED],
  ['COMPONENT_SEARCH', SOURCE.SEARCH],
]);

/** Returns where a profile was opened from: `from`, or else the first previous screen that analytics knows as a source. */
export function getProfileViewedSource(
  from: string | null | undefined,
  previousComponents: readonly string[],
): string {
  const sourceComponent = previousComponents.find((component) => sources.has(component)) ?? '';
  return from || (sources.get(sourceComponent) ?? SOURCE.UNKNOWN);
}

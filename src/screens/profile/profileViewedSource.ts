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

/** Where the member came from: the first screen on the way here that counts as a source. */
export function profileViewedSource(
  from: string | null | undefined,
  previousComponents: readonly string[],
): string {
  const source = previousComponents.find((component) => sources.has(component)) ?? '';
  return from || (sources.get(source) ?? SOURCE.UNKNOWN);
}

import { getChatId } from '@/services/chat/chatId';
import type { RouteName, Screens } from '@/services/navigation/routes';

type Params<Name extends RouteName> = NonNullable<Screens[Name]>;

type SubjectIdGetter<Name extends RouteName> = (params: Partial<Params<Name>>) => unknown;
/** Screens that require parameters. */
type ScreenWithRequiredParams = {
  [Name in RouteName]: undefined extends Screens[Name] ? never : Name;
}[RouteName];

/** For each of these screens, returns the id or URL of what it shows or edits. Undefined if the parameters don't contain it. */
const subjectIdGetters: { [Name in ScreenWithRequiredParams]: SubjectIdGetter<Name> } & {
  [Name in RouteName]?: SubjectIdGetter<Name>;
} = {
  ChatContainer: (params) => getChatId({ params }),
  ChatContainerMessages: (params) => getChatId({ params }),
  DiscoverCategoryContainer: ({ categoryId, title }) => categoryId ?? title,
  DiscoverWebBrowserContainer: ({ url }) => url,
  DiscoverWebBrowserModal: ({ url }) => url,
  GroupFeedContainer: ({ group, groupId }) => group?.id ?? groupId,
  GroupThreadContainer: ({ activity, postId }) => activity?.id ?? postId,
  MemberPostsList: ({ userId }) => userId,
  PodcastDetailContainer: ({ item, podcastId }) => item?.id ?? podcastId ?? item?.link,
  // After a browser reload, the text of an edit is missing. The page then contains a new post.
  PostToGroupModal: ({ activityId, text }) => (text !== undefined && activityId) || 'new post',
  ProfileContainer: ({ user, userId }) => user?.oauthId ?? userId,
  ReactionsListContainer: ({ activity }) => activity?.id,
  WebBrowser: ({ url }) => url,
  WebBrowserModal: ({ url }) => url,
};

/**
 * Identifies what a screen shows, such as a member or a post. Used as the route ID: if a screen with the same ID is open,
 * navigating returns to it. Otherwise a new screen opens, so that a draft for one member never ends up with another.
 */
export function getSubjectId(name: RouteName, params: object = {}): string | undefined {
  const getId = subjectIdGetters[name] as ((params: object) => unknown) | undefined;
  return getId?.(params) as string | undefined;
}

/** Whether the parameters say what to show. After a browser reload, parameters that are objects are missing. */
export const isSubjectKnown = ({ name, params }: { name: string; params?: object }): boolean =>
  !(name in subjectIdGetters) || Boolean(getSubjectId(name as RouteName, params));

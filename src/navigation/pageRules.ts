import { chatId } from '@/services/chat/chatId';
import type { RouteName, Screens } from '@/services/navigation/routes';

type Params<Name extends RouteName> = NonNullable<Screens[Name]>;

type Subject<Name extends RouteName> = (params: Partial<Params<Name>>) => unknown;
/** The screens that can't be opened without parameters. */
type Demanding = {
  [Name in RouteName]: undefined extends Screens[Name] ? never : Name;
}[RouteName];

/** What each of these pages is about. An address in a browser may name less than it should. */
const subjects: { [Name in Demanding]: Subject<Name> } & { [Name in RouteName]?: Subject<Name> } = {
  ChatContainer: (params) => chatId({ params }),
  ChatContainerMessages: (params) => chatId({ params }),
  DiscoverCategoryContainer: ({ categoryId, title }) => categoryId ?? title,
  DiscoverWebBrowserContainer: ({ url }) => url,
  DiscoverWebBrowserModal: ({ url }) => url,
  GroupFeedContainer: ({ group, groupId }) => group?.id ?? groupId,
  GroupThreadContainer: ({ activity, postId }) => activity?.id ?? postId,
  MemberPostsList: ({ userId }) => userId,
  PodcastDetailContainer: ({ item, podcastId }) => item?.id ?? podcastId ?? item?.link,
  ProfileContainer: ({ user, userId }) => user?.oauthId ?? userId,
  ReactionsListContainer: ({ activity }) => activity?.id,
  WebBrowser: ({ url }) => url,
  WebBrowserModal: ({ url }) => url,
};

/**
 * Going to a screen for another subject opens another page, so that nothing typed for one member reaches the next. The
 * page of the same subject is returned to.
 */
export function subjectOf(name: RouteName, params: object | undefined): string | undefined {
  const subject = subjects[name] as ((params: object) => unknown) | undefined;
  return params && (subject?.(params) as string | undefined);
}

/** A browser that loads a page again may have lost what it is about, when that was a record. */
export const hasSubject = ({ name, params }: { name: string; params?: object }): boolean =>
  !(name in subjects) || Boolean(subjectOf(name as RouteName, params));

/*
 * Builds a list of route entries that other stacks spread into their own lists, so the same
 * screens can open inside several navigators. The list is built once, and the stacks share its
 * entry objects. A navigator rejects two screens with one name, so a stack that includes this list
 * must give its own routes other names, as `MessagesStack` does with `ChatContainerMessages`.
 * Spread it after the stack's own first route, because a stack opens with the first entry.
 */
import { strings } from '@/resources/strings';
import { route, type RouteEntry } from './createStack';
import { account, chat, community, discover, profile, search } from './screens';

/** Such as "Ann's posts". */
const postsTitle: RouteEntry['options'] = ({ route: { params } }) => {
  // A route opened without parameters has `params` undefined, and destructuring that would throw.
  // The cast isn't checked at run time.
  const { displayName } = (params ?? {}) as { displayName?: string };
  // An empty name counts as missing and gives "Posts", not "'s posts".
  return { title: displayName ? `${displayName}'s posts` : 'Posts' };
};

/** Routes of screens that can be opened from many places. Each stack that includes them opens them on top of its current screen. */
export const commonStack = [
  route('UserModerationContainer', community.UserModerationContainer, {
    title: strings.report.navTitle,
  }),
  route('BlockUserContainer', community.BlockUserContainer, { title: strings.block.navTitle }),
  route('HideUserContainer', community.HideUserContainer, { title: strings.hide.navTitle }),
  route('ReportDetailContainer', community.ReportDetailContainer, {
    title: strings.report.navTitle,
  }),
  route('ChatContainer', chat.ChatContainer),
  route('DiscoverAllPodcastsContainer', discover.DiscoverAllPodcastsContainer),
  route('DiscoverWebBrowserContainer', community.DiscoverWebBrowserContainer),
  route('GroupFeedContainer', community.GroupFeedContainer),
  route('GroupThreadContainer', community.GroupThreadContainer),
  route('SupportUserContainer', community.SupportUserContainer),
  route('ReportUserContainer', community.ReportUserContainer),
  route('PodcastDetailContainer', discover.PodcastDetailContainer),
  route('ProfileContainer', community.ProfileContainer),
  route('ReactionsListContainer', community.ReactionsListContainer),
  route('SearchContainer', search.SearchContainerWrapper, { headerShown: false }),
  route('WebBrowser', community.WebBrowser),
  route('PhoneVerificationCodeInputForUnverified', account.PhoneVerificationCodeInputContainer),
  route('PhoneVerificationCodeVerifyForUnverified', account.PhoneVerificationCodeVerifyContainer),
  route('DiscoverCategoryContainer', discover.DiscoverCategoryContainer),
  route('MemberPostsList', profile.MemberPostsList, postsTitle),
  route('PasskeySmsOptionContainer', account.PasskeySmsOptionContainer),
];

import { strings } from '@/resources/strings';
import { route, type Entry } from './createStack';
import { screens } from './screenTable';

/** "Ann's posts" */
const postsTitle: Entry['options'] = ({ route: { params } }) => ({
  title: `${(params as { displayName?: string } | undefined)?.displayName ?? ''}'s posts`,
});

/** The routes that every signed-in stack also holds, so that a screen opens on top of the one that asked. */
export const commonStack: Entry[] = [
  route('UserModerationContainer', screens.UserModerationContainer, {
    title: strings.report.navTitle,
  }),
  route('BlockUserContainer', screens.BlockUserContainer, { title: strings.block.navTitle }),
  route('HideUserContainer', screens.HideUserContainer, { title: strings.hide.navTitle }),
  route('ReportDetailContainer', screens.ReportDetailContainer, { title: strings.report.navTitle }),
  route('ChatContainer', screens.ChatContainer),
  route('DiscoverAllPodcastsContainer', screens.DiscoverAllPodcastsContainer),
  route('DiscoverWebBrowserContainer', screens.DiscoverWebBrowserContainer),
  route('GroupFeedContainer', screens.GroupFeedContainer),
  route('GroupThreadContainer', screens.GroupThreadContainer),
  route('SupportUserContainer', screens.SupportUserContainer),
  route('ReportUserContainer', screens.ReportUserContainer),
  route('PodcastDetailContainer', screens.PodcastDetailContainer),
  route('ProfileContainer', screens.ProfileContainer),
  route('ReactionsListContainer', screens.ReactionsListContainer),
  route('SearchContainer', screens.SearchContainerWrapper, { headerShown: false }),
  route('WebBrowser', screens.WebBrowser),
  route('PhoneVerificationCodeInputForUnverified', screens.PhoneVerificationCodeInputContainer),
  route('PhoneVerificationCodeVerifyForUnverified', screens.PhoneVerificationCodeVerifyContainer),
  route('DiscoverCategoryContainer', screens.DiscoverCategoryContainer),
  route('MemberPostsList', screens.MemberPostsList, postsTitle),
  route('PasskeySmsOptionContainer', screens.PasskeySmsOptionContainer),
];

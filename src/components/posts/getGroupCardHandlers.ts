import { dismissKeyBoard } from '@/platform/keyboard';
import { constants } from '@/resources/constants';
import { openLinkInText } from '@/services/links/openLinkInText';
import type { Author } from '@/services/members/authors';
import { groupMemberActions } from '@/services/members/memberActions';
import type { PostMenuOptions } from '@/services/members/postMenu';
import { goTo } from '@/services/navigation/goTo';
import type { FeedActivityCardProps } from './card/FeedActivityCard';
import { openAuthorSheet } from './openAuthorSheet';

interface GroupContext {
  /** ID of the group that the posts and comments belong to. */
  feedId?: string;
  feedName?: string;
  openImage: (url: string) => void;
  /** Inserts a mention into the page's text field, if it has one. */
  mention?: (author: Author) => void;
}

/** Returns the handlers for cards and menus of a group's posts and comments. */
export function getGroupCardHandlers({ feedId, feedName, openImage, mention }: GroupContext) {
  const memberActions = groupMemberActions({ feedId, feedName });
  const cardProps = {
    onPressAvatar: (record) =>
      openAuthorSheet(record, { feedId, viewProfile: memberActions.viewProfile, mention }),
    onPressMention: memberActions.onPressMention,
    onPressImage: openImage,
    onPressLink: (url) => void dismissKeyBoard().then(() => openLinkInText(url)),
    onPressReactions: (activity) =>
      void dismissKeyBoard().then(() =>
        goTo('ReactionsListContainer', {
          activity,
          previousComponents: [constants.COMPONENT_GROUP_CHAT],
        }),
      ),
  } satisfies Partial<FeedActivityCardProps>;
  /** Handlers for the menu items about the author. */
  const authorMenu: Partial<PostMenuOptions> = {
    onPressReportUser: (author, item) => void memberActions.reportUser(author, item),
    onPressSupportUser: (author, item) => void memberActions.supportUser(author, item),
    onBlockUser: (author) => void memberActions.blockUser(author),
    onPressHideUserPosts: (author) => void memberActions.hideUser(author),
  };
  return { cardProps, authorMenu };
}

import { dismissKeyBoard } from '@/platform/keyboard';
import { constants } from '@/resources/constants';
import { openWrittenLink } from '@/services/links/openWrittenLink';
import type { Author } from '@/services/members/authors';
import { groupMemberActions } from '@/services/members/memberActions';
import type { MenuOptionsRequest } from '@/services/members/postMenu';
import { goTo } from '@/services/navigation/goTo';
import type { FeedActivityCardProps } from './card/FeedActivityCard';
import { openAuthorSheet } from './openAuthorSheet';

interface Place {
  /** The group that the posts and comments are in. */
  feedId?: string;
  feedName?: string;
  openPicture: (address: string) => void;
  /** Where there is something to write in. */
  mention?: (author: Author) => void;
}

/** What posts and comments of a group can do, in its list as in its threads. */
export function groupCards({ feedId, feedName, openPicture, mention }: Place) {
  const members = groupMemberActions({ feedId, feedName });
  const cardProps = {
    onPressAvatar: (record) =>
      openAuthorSheet(record, { feedId, viewProfile: members.viewProfile, mention }),
    onPressMention: members.onPressMention,
    onPressImage: openPicture,
    onPressLink: (address) => void dismissKeyBoard().then(() => openWrittenLink(address)),
    onPressReactions: (activity) =>
      void dismissKeyBoard().then(() =>
        goTo('ReactionsListContainer', {
          activity,
          previousComponents: [constants.COMPONENT_GROUP_CHAT],
        }),
      ),
  } satisfies Partial<FeedActivityCardProps>;
  /** The part of their menus that is about the author. */
  const authorMenu: Partial<MenuOptionsRequest> = {
    onPressReportUser: (author, item) => void members.reportUser(author, item),
    onPressSupportUser: (author, item) => void members.supportUser(author, item),
    onBlockUser: (author) => void members.blockUser(author),
    onPressHideUserPosts: (author) => void members.hideUser(author),
  };
  return { cardProps, authorMenu };
}

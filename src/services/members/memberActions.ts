import dayjs from 'dayjs';
import utc from 'dayjs/plugin/utc';
import { dismissKeyBoard } from '@/platform/keyboard';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import type { FeedUserData } from '@/services/feeds/types';
import { goTo, push } from '@/services/navigation/goTo';
import type { ModerationRouteParams } from '@/services/navigation/routeParams';
import { actions } from '@/services/session/appStore';
import type { FeedSort } from '@/store';
import { authorEntries, type AuthorStep } from './authorEntries';
import type { Author, FlatRecord, PostOrComment } from './authors';
import { isBlocked } from './isBlocked';
import { menuEntries, type KebabMenuItem } from './postMenu';
import { reportDeletion } from './reportDeletion';

dayjs.extend(utc);

const {
  BLOCK_POST,
  CHANNEL_TYPE_GROUP,
  COMPONENT_FEED,
  COMPONENT_GROUP_CHAT,
  HIDE_POST,
  POST,
  PROFILE,
  PROFILE_NAME,
  REPORT_POST,
  REPORT_TYPE_FEED,
  SUPPORT_POST,
} = constants;

/** A mentioned member, as posts and comments or chat messages keep it. */
interface Mentioned {
  id?: string;
  userId?: string;
  data?: FeedUserData;
}

type Group = Pick<FlatRecord, 'feedId' | 'feedName'>;

/** What the report and support pages are told of the post or comment. */
const subject = (item: FlatRecord, { feedId, feedName }: Group, channelType: string) => ({
  messageId: item.id,
  messageCreatedAt: dayjs.utc(item.time ?? item.created_at).valueOf(),
  message: typeof item.object === 'string' ? item.object : undefined,
  channelId: feedId,
  channelName: feedName,
  channelType,
});

/** Opens a mentioned member, unless their profile is hidden or one of the two has blocked the other. */
const mentionOpener = (viewProfile: (userId: string) => unknown) => (mentioned: Mentioned) => {
  const id = mentioned.id ?? mentioned.userId;
  const isHidden = mentioned.data?.permissions?.canOthersViewProfile === false;
  if (id && !isHidden && !isBlocked(id)) viewProfile(id);
};

interface FeedHost {
  /** The order of the list, where it has one. */
  sortOrder?: () => FeedSort;
  /** Told of a deleted post. Every list drops it by itself. */
  onDeleteActivity?: (post: FlatRecord) => void;
}

/**
 * What members do about the authors in lists that mix the posts of all groups. Analytics hears of each step, and reports
 * name the post's own group.
 */
export function feedMemberActions({ sortOrder, onDeleteActivity }: FeedHost = {}) {
  const reportClick = (clickType: string, componentType: string, contentType?: string) =>
    QVAnalytics.event(analyticsEvents.FEED.CLICKED, {
      componentType,
      contentType,
      clickType,
      feedType: 'Registered',
      sortOrder: sortOrder?.(),
    });

  const viewProfile = (
    userId: string,
    { componentType, contentType }: { componentType: string; contentType?: string } = {
      componentType: PROFILE,
      contentType: PROFILE,
    },
    from: string | null = null,
  ): void => {
    reportClick(PROFILE_NAME, componentType, contentType);
    push('ProfileContainer', {
      from,
      userId,
      showMessageButton: true,
      previousComponents: [COMPONENT_FEED],
    });
  };

  const moderate = async (
    clickType: string,
    item: FlatRecord,
    page:
      | 'BlockUserContainer'
      | 'HideUserContainer'
      | 'ReportUserContainer'
      | 'SupportUserContainer',
    params: ModerationRouteParams,
  ): Promise<void> => {
    reportClick(clickType, POST, item.feedName);
    await dismissKeyBoard();
    push(page, params);
  };
  const blockUser = (userToBlock: Author, item: FlatRecord) =>
    moderate(BLOCK_POST, item, 'BlockUserContainer', {
      userToBlock,
      channelType: REPORT_TYPE_FEED,
    });
  const hideUser = (userToHide: Author, item: FlatRecord) =>
    moderate(HIDE_POST, item, 'HideUserContainer', { userToHide, channelType: REPORT_TYPE_FEED });
  /** From the sheet about an author. */
  const reportUser = (userToReport: Author, item: FlatRecord) =>
    moderate(REPORT_POST, item, 'ReportUserContainer', {
      userToReport,
      ...subject(item, item, CHANNEL_TYPE_GROUP),
    });
  /** From the menu of a post. */
  const onPressReportUser = (userToReport: Author, item: FlatRecord): void => {
    reportClick(REPORT_POST, POST, item.feedName);
    push('ReportUserContainer', { userToReport, ...subject(item, item, REPORT_TYPE_FEED) });
  };
  const onPressSupportUser = (userToSupport: Author, item: FlatRecord) =>
    moderate(SUPPORT_POST, item, 'SupportUserContainer', {
      userToSupport,
      ...subject(item, item, REPORT_TYPE_FEED),
    });

  const afterDeletion = (post: FlatRecord) => {
    onDeleteActivity?.(post);
    reportDeletion(post);
  };

  return {
    viewProfile,
    blockUser,
    hideUser,
    reportUser,
    onPressReportUser,
    onPressSupportUser,
    onPressMention: mentionOpener((userId) => viewProfile(userId)),

    /** What the sheet about a post's author offers. */
    authorEntries: (post: PostOrComment, report: AuthorStep = reportUser): KebabMenuItem[] =>
      authorEntries(post, {
        viewProfile: ({ id }, { feedName }) =>
          viewProfile(id, { componentType: POST, contentType: feedName }),
        blockUser,
        reportUser: report,
      }),

    /** The menu of a post. */
    getKebabMenu: (post: PostOrComment): KebabMenuItem[] =>
      menuEntries({
        activityOrReaction: post,
        onDeleteActivity: afterDeletion,
        onPressReportUser,
        onPressSupportUser: (author, item) => void onPressSupportUser(author, item),
        onBlockUser: (author, item) => void blockUser(author, item),
        onPressHideUserPosts: (author, item) => void hideUser(author, item),
      }),

    /** The sheet of an article that the team recommends: there is nobody to report. */
    articleEntries: (post: PostOrComment): KebabMenuItem[] =>
      menuEntries({ activityOrReaction: post, onDeleteActivity: afterDeletion }, true),
  };
}

/** The same in a group, its threads and lists of comments. Reports name the group that the member is in, if any. */
export function groupMemberActions(group: Group = {}) {
  const viewProfile = async (userId: string): Promise<void> => {
    void actions().setCurrentChatChannel(null);
    await dismissKeyBoard();
    goTo('ProfileContainer', {
      userId,
      showMessageButton: true,
      previousComponents: [COMPONENT_GROUP_CHAT],
    });
  };
  return {
    viewProfile,
    onPressMention: mentionOpener(viewProfile),
    async reportUser(userToReport: Author, item: FlatRecord): Promise<void> {
      await dismissKeyBoard();
      push('ReportUserContainer', {
        userToReport,
        ...subject(item, group, CHANNEL_TYPE_GROUP),
      });
    },
    async supportUser(userToSupport: Author, item: FlatRecord): Promise<void> {
      await dismissKeyBoard();
      push('SupportUserContainer', {
        userToSupport,
        ...subject(item, group, CHANNEL_TYPE_GROUP),
      });
    },
    async blockUser(userToBlock: Author): Promise<void> {
      await dismissKeyBoard();
      push('BlockUserContainer', { userToBlock, channelType: CHANNEL_TYPE_GROUP });
    },
    async hideUser(userToHide: Author): Promise<void> {
      await dismissKeyBoard();
      push('HideUserContainer', { userToHide, channelType: REPORT_TYPE_FEED });
    },
  };
}

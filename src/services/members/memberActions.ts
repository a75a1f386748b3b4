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
import { getAuthorMenuItems, type ReportAction } from './authorMenu';
import type { Author, FlatRecord, PostOrComment } from './authors';
import { isBlocked } from './isBlocked';
import { getPostMenuItems, type KebabMenuItem } from './postMenu';
import { trackDeletion } from './trackDeletion';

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

/** A mentioned member, as stored with posts and comments or with chat messages. */
interface MentionedMember {
  id?: string;
  userId?: string;
  data?: FeedUserData;
}

type Group = Pick<FlatRecord, 'feedId' | 'feedName'>;

/** Parameters about a post or comment for the report and support screens. */
const toPostParams = (item: FlatRecord, { feedId, feedName }: Group, channelType: string) => ({
  messageId: item.id,
  messageCreatedAt: dayjs.utc(item.time ?? item.created_at).valueOf(),
  message: typeof item.object === 'string' ? item.object : undefined,
  channelId: feedId,
  channelName: feedName,
  channelType,
});

/** Returns a handler that opens a mentioned member's profile, unless the profile is hidden or one member has blocked the other. */
const createMentionHandler =
  (viewProfile: (userId: string) => unknown) => (mentionedMember: MentionedMember) => {
    const id = mentionedMember.id ?? mentionedMember.userId;
    const isHidden = mentionedMember.data?.permissions?.canOthersViewProfile === false;
    if (id && !isHidden && !isBlocked(id)) viewProfile(id);
  };

interface FeedActionOptions {
  /** Returns the current order of the list. */
  sortOrder?: () => FeedSort;
  /** Called after a post was deleted. The list removes it by itself. */
  onDeleteActivity?: (post: FlatRecord) => void;
}

/**
 * Actions on authors for lists with posts from all groups. Each action is tracked in analytics. When a member is reported, the
 * report names the post's own group.
 */
export function feedMemberActions({ sortOrder, onDeleteActivity }: FeedActionOptions = {}) {
  const trackClick = (clickType: string, componentType: string, contentType?: string) =>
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
    trackClick(PROFILE_NAME, componentType, contentType);
    push('ProfileContainer', {
      from,
      userId,
      showMessageButton: true,
      previousComponents: [COMPONENT_FEED],
    });
  };

  const openModerationPage = async (
    clickType: string,
    item: FlatRecord,
    page:
      | 'BlockUserContainer'
      | 'HideUserContainer'
      | 'ReportUserContainer'
      | 'SupportUserContainer',
    params: ModerationRouteParams,
  ): Promise<void> => {
    trackClick(clickType, POST, item.feedName);
    await dismissKeyBoard();
    push(page, params);
  };
  const blockUser = (userToBlock: Author, item: FlatRecord) =>
    openModerationPage(BLOCK_POST, item, 'BlockUserContainer', {
      userToBlock,
      channelType: REPORT_TYPE_FEED,
    });
  const hideUser = (userToHide: Author, item: FlatRecord) =>
    openModerationPage(HIDE_POST, item, 'HideUserContainer', {
      userToHide,
      channelType: REPORT_TYPE_FEED,
    });
  /** Opens the report screen from the sheet about an author. */
  const reportUser = (userToReport: Author, item: FlatRecord, shouldBlock: boolean) =>
    openModerationPage(REPORT_POST, item, 'ReportUserContainer', {
      userToReport,
      shouldBlock,
      ...toPostParams(item, item, CHANNEL_TYPE_GROUP),
    });
  /** Opens the report screen from the menu of a post. The report's source is then "feed", and "group" if it comes from the sheet. */
  const onPressReportUser = (
    userToReport: Author,
    item: FlatRecord,
    shouldBlock?: boolean,
  ): void => {
    trackClick(REPORT_POST, POST, item.feedName);
    push('ReportUserContainer', {
      userToReport,
      shouldBlock,
      ...toPostParams(item, item, REPORT_TYPE_FEED),
    });
  };
  /** Opens the screen for asking the team to help the author, for example after a post about self-harm. */
  const onPressSupportUser = (userToSupport: Author, item: FlatRecord) =>
    openModerationPage(SUPPORT_POST, item, 'SupportUserContainer', {
      userToSupport,
      ...toPostParams(item, item, REPORT_TYPE_FEED),
    });

  const handleDeletion = (post: FlatRecord) => {
    onDeleteActivity?.(post);
    trackDeletion(post);
  };

  return {
    viewProfile,
    blockUser,
    hideUser,
    reportUser,
    onPressReportUser,
    onPressSupportUser,
    onPressMention: createMentionHandler((userId) => viewProfile(userId)),

    /** Menu items about a post's author. */
    getAuthorMenuItems: (post: PostOrComment, report: ReportAction = reportUser): KebabMenuItem[] =>
      getAuthorMenuItems(post, {
        viewProfile: ({ id }, { feedName }) =>
          viewProfile(id, { componentType: POST, contentType: feedName }),
        blockUser,
        reportUser: report,
      }),

    /** Menu items of a post. */
    getKebabMenu: (post: PostOrComment): KebabMenuItem[] =>
      getPostMenuItems({
        activityOrReaction: post,
        onDeleteActivity: handleDeletion,
        onPressReportUser,
        onPressSupportUser: (author, item) => void onPressSupportUser(author, item),
        onBlockUser: (author, item) => void blockUser(author, item),
        onPressHideUserPosts: (author, item) => void hideUser(author, item),
      }),

    /** Menu items of an article that the team recommends, for a sheet. There is no author to report. */
    getArticleMenuItems: (post: PostOrComment): KebabMenuItem[] =>
      getPostMenuItems({ activityOrReaction: post, onDeleteActivity: handleDeletion }, true),
  };
}

/** Actions on authors for a group, its threads and lists of comments. When a member is reported, the report names `group`. */
export function groupMemberActions(group: Group = {}) {
  const viewProfile = async (userId: string): Promise<void> => {
    void actions().setCurrentChatChannel(null); // no conversation is open on the profile screen
    await dismissKeyBoard();
    goTo('ProfileContainer', {
      userId,
      showMessageButton: true,
      previousComponents: [COMPONENT_GROUP_CHAT],
    });
  };
  return {
    viewProfile,
    onPressMention: createMentionHandler(viewProfile),
    async reportUser(userToReport: Author, item: FlatRecord, shouldBlock?: boolean): Promise<void> {
      await dismissKeyBoard();
      push('ReportUserContainer', {
        userToReport,
        shouldBlock,
        ...toPostParams(item, group, CHANNEL_TYPE_GROUP),
      });
    },
    async supportUser(userToSupport: Author, item: FlatRecord): Promise<void> {
      await dismissKeyBoard();
      push('SupportUserContainer', {
        userToSupport,
        ...toPostParams(item, group, CHANNEL_TYPE_GROUP),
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

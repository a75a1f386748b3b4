import { UserPermissionName } from '../../model';
import { field, fields, fieldList } from '../../graphql/selection';
import { entityMetadataSnippet, userProfileDetailSnippet } from '../../graphql/memberSnippets';
import { enabledInFlags, getSchemaPermissions } from './names';

export * from '../../graphql/memberSnippets';

export const softDeleteEntityMetadataSnippet = fields(
  entityMetadataSnippet,
  fieldList('deleted deletedDate'),
);
export const enabledAppsSnippet = fields(...enabledInFlags);
export const baseCodeEntitySnippet = fields(entityMetadataSnippet, fieldList('code text'));
export const displayOrderCodeEntitySnippet = fields(baseCodeEntitySnippet, 'displayOrder');

export const userPermissionSnippet = fields(...getSchemaPermissions(UserPermissionName));

const blockStatus = field(
  'blockStatus',
  fieldList('blockedMe numBlockedMe blockedByMe numBlockedByMe'),
);
export const userAccountSnippet = fields(
  fieldList('emailAddress proxyUserEmail'),
  field(
    'role',
    fields(
      'code',
      field('badge', fieldList('text hexColor')),
      field('permissions', userPermissionSnippet),
    ),
  ),
  blockStatus,
  field('chatGroupActivities', fieldList('chatGroupId lastViewed')),
  'hiddenUserIds',
);
export const userAccountDetailSnippet = fields(
  userAccountSnippet,
  field('reportStatus', 'reportedPosts'),
  field(
    'settings',
    fieldList(
      'dailyMatchLastUnpausedDate dailyMatchPaused emailEnabledForGroupsMarketing enableDailyMatch ' +
        'openToCommunity pushEnabledForGroupsMarketing pushEnabledForNewsAndTips ' +
        'subscribedToNewsletter showLocation',
    ),
  ),
);
export const userAdminDataSnippet = fields(
  fieldList('oauthProvider externalId'),
  field('activityStatus', fieldList('status lastOnline')),
  'ipAddresses',
  field('devices', fieldList('_id os pushToken apnsToken appVersion loggedIn apnsPushEnabled')),
  field('adminStatus', fieldList('notes isWatched isReported isSupported addedToWatchlistBy')),
  field(
    'reportStatus',
    fields(
      fieldList('numTimesReported numTimesReporter numTimesSupported numTimesSupporter'),
      field(
        'reports',
        fieldList(
          '_id date needsSupport postContent postId postLink source tellUsMore reasonCode action reportedBy',
        ),
      ),
      'reportedPosts',
    ),
  ),
  blockStatus,
  field('warningStatus', field('warnings', fieldList('date reason'))),
  'hiddenUserIds',
);
export const reportUserObjectSnippet = fieldList('userId source reasonCode blockUser reportedBy');

export const tokenResponseSnippet = fieldList(
  '_id accessToken accessTokenExpirationTime refreshToken refreshTokenExpirationTime sendbirdToken streamToken',
);
export const coreLoginResponseSnippet = fields(
  tokenResponseSnippet,
  field('userAccount', userAccountDetailSnippet),
  field('userProfile', userProfileDetailSnippet),
);

export const chatGroupSnippet = fields(
  entityMetadataSnippet,
  fieldList('appName code title subtitle displayOrder pinnedActivityId pinType'),
  field('image', fieldList('contentType uploadUrl url')),
  field('state', fieldList('value startTime')),
);
const targets = fields(
  fieldList('type inputType'),
  field('data', fieldList('value min max excluded')),
);
export const targetingDataSnippet = field(
  'targetingData',
  fields(field('read', targets), field('write', targets)),
);
export const featureFlagSnippet = fieldList(
  '_id appName loginViewEnabled loginQuorvaneEnabled loginGoogleEnabled loginAppleEnabled ' +
    'loginFacebookEnabled registrationViewEnabled resetPasswordViewEnabled maintenanceModeEnabled ' +
    'created lastUpdated lastUpdatedBy',
);

export const streamArticleSnippet = fieldList(
  'id url imageUrl title source sourceCode category categoryCode description publishedDate author authorName',
);
export const feedArticlesSnippet = fields(
  fieldList('type category description'),
  field('articles', streamArticleSnippet),
);
const imageFields = fieldList('url height width');
export const baseThreadSnippet = fields(
  fieldList(
    'id userId username badgeColor showBadge badgeText profileImageUrl rawTimestamp formattedTimestamp ' +
      'groupId groupName content',
  ),
  field('mentions', fieldList('userId username')),
  field('images', imageFields),
  field(
    'openGraphData',
    fields(
      fieldList('description duration'),
      field('images', imageFields),
      fieldList('siteName title type url'),
      field('videos', imageFields),
    ),
  ),
  field('reactionCounts', fieldList('love smile strong')),
  'numLinksRemoved',
);
export const unregisteredSecondLevelResponseSnippet = fields(
  baseThreadSnippet,
  fieldList('threadId parentCommentId numLinksRemoved'),
);
export const unregisteredCommentSnippet = fields(
  baseThreadSnippet,
  fieldList('threadId foreignId numResponses numLinksRemoved'),
  field('responses', unregisteredSecondLevelResponseSnippet),
);
export const unregisteredthreadSnippet = fields(
  'type',
  baseThreadSnippet,
  fieldList('totalResponses numComments numLinksRemoved'),
  field('comments', unregisteredCommentSnippet),
  'wasPinnedLive',
);
export const defaultFeedRequestFragment = fields(
  '__typename',
  field('... on UnregisteredFeedThread', unregisteredthreadSnippet),
  field('... on PlaceholderFeedItem', 'type'),
  field('... on FeedArticlesByCategory', feedArticlesSnippet),
);

// Response fields of whole requests.
export const defaultFeedRequestBody = field('items', defaultFeedRequestFragment);
export const defaultGroupFeedRequestBody = fields(
  field('chatGroup', fields(fieldList('_id title subtitle'), field('image', 'url'))),
  defaultFeedRequestBody,
);
export const defaultThreadRequestBody = fields(
  field('thread', unregisteredthreadSnippet),
  fieldList('commentStartIndex numCommentsLoaded hasMoreComments'),
);
export const defaultCommentRequestBody = fields(
  field('items', unregisteredCommentSnippet),
  fieldList('startIndex count hasMoreComments'),
);
export const defaultResponsesForCommentRequestBody = fields(
  field('items', unregisteredSecondLevelResponseSnippet),
  fieldList('startIndex count hasMoreResponses'),
);

import { UserPermissionName } from '../../model';
import { field, fields, named } from '../../graphql/selection';
import { entityMetadataSnippet, userProfileDetailSnippet } from '../../graphql/memberSnippets';
import { enabledInFlags, getSchemaPermissions } from './names';

export * from '../../graphql/memberSnippets';

export const softDeleteEntityMetadataSnippet = fields(
  entityMetadataSnippet,
  named('deleted deletedDate'),
);
export const enabledAppsSnippet = fields(...enabledInFlags);
export const baseCodeEntitySnippet = fields(entityMetadataSnippet, named('code text'));
export const displayOrderCodeEntitySnippet = fields(baseCodeEntitySnippet, 'displayOrder');

export const userPermissionSnippet = fields(...getSchemaPermissions(UserPermissionName));

const blockStatus = field(
  'blockStatus',
  named('blockedMe numBlockedMe blockedByMe numBlockedByMe'),
);
export const userAccountSnippet = fields(
  named('emailAddress proxyUserEmail'),
  field(
    'role',
    fields(
      'code',
      field('badge', named('text hexColor')),
      field('permissions', userPermissionSnippet),
    ),
  ),
  blockStatus,
  field('chatGroupActivities', named('chatGroupId lastViewed')),
  'hiddenUserIds',
);
export const userAccountDetailSnippet = fields(
  userAccountSnippet,
  field('reportStatus', 'reportedPosts'),
  field(
    'settings',
    named(
      'dailyMatchLastUnpausedDate dailyMatchPaused emailEnabledForGroupsMarketing enableDailyMatch ' +
        'openToCommunity pushEnabledForGroupsMarketing pushEnabledForNewsAndTips ' +
        'subscribedToNewsletter showLocation',
    ),
  ),
);
export const userAdminDataSnippet = fields(
  named('oauthProvider externalId'),
  field('activityStatus', named('status lastOnline')),
  'ipAddresses',
  field('devices', named('_id os pushToken apnsToken appVersion loggedIn apnsPushEnabled')),
  field('adminStatus', named('notes isWatched isReported isSupported addedToWatchlistBy')),
  field(
    'reportStatus',
    fields(
      named('numTimesReported numTimesReporter numTimesSupported numTimesSupporter'),
      field(
        'reports',
        named(
          '_id date needsSupport postContent postId postLink source tellUsMore reasonCode action reportedBy',
        ),
      ),
      'reportedPosts',
    ),
  ),
  blockStatus,
  field('warningStatus', field('warnings', named('date reason'))),
  'hiddenUserIds',
);
export const reportUserObjectSnippet = named('userId source reasonCode blockUser reportedBy');

export const tokenResponseSnippet = named(
  '_id accessToken accessTokenExpirationTime refreshToken refreshTokenExpirationTime sendbirdToken streamToken',
);
export const coreLoginResponseSnippet = fields(
  tokenResponseSnippet,
  field('userAccount', userAccountDetailSnippet),
  field('userProfile', userProfileDetailSnippet),
);

export const chatGroupSnippet = fields(
  entityMetadataSnippet,
  named('appName code title subtitle displayOrder pinnedActivityId pinType'),
  field('image', named('contentType uploadUrl url')),
  field('state', named('value startTime')),
);
const targets = fields(named('type inputType'), field('data', named('value min max excluded')));
export const targetingDataSnippet = field(
  'targetingData',
  fields(field('read', targets), field('write', targets)),
);
export const featureFlagSnippet = named(
  '_id appName loginViewEnabled loginQuorvaneEnabled loginGoogleEnabled loginAppleEnabled ' +
    'loginFacebookEnabled registrationViewEnabled resetPasswordViewEnabled maintenanceModeEnabled ' +
    'created lastUpdated lastUpdatedBy',
);

export const streamArticleSnippet = named(
  'id url imageUrl title source sourceCode category categoryCode description publishedDate author authorName',
);
export const feedArticlesSnippet = fields(
  named('type category description'),
  field('articles', streamArticleSnippet),
);
const imageFields = named('url height width');
export const baseThreadSnippet = fields(
  named(
    'id userId username badgeColor showBadge badgeText profileImageUrl rawTimestamp formattedTimestamp ' +
      'groupId groupName content',
  ),
  field('mentions', named('userId username')),
  field('images', imageFields),
  field(
    'openGraphData',
    fields(
      named('description duration'),
      field('images', imageFields),
      named('siteName title type url'),
      field('videos', imageFields),
    ),
  ),
  field('reactionCounts', named('love smile strong')),
  'numLinksRemoved',
);
export const unregisteredSecondLevelResponseSnippet = fields(
  baseThreadSnippet,
  named('threadId parentCommentId numLinksRemoved'),
);
export const unregisteredCommentSnippet = fields(
  baseThreadSnippet,
  named('threadId foreignId numResponses numLinksRemoved'),
  field('responses', unregisteredSecondLevelResponseSnippet),
);
export const unregisteredthreadSnippet = fields(
  'type',
  baseThreadSnippet,
  named('totalResponses numComments numLinksRemoved'),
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
  field('chatGroup', fields(named('_id title subtitle'), field('image', 'url'))),
  defaultFeedRequestBody,
);
export const defaultThreadRequestBody = fields(
  field('thread', unregisteredthreadSnippet),
  named('commentStartIndex numCommentsLoaded hasMoreComments'),
);
export const defaultCommentRequestBody = fields(
  field('items', unregisteredCommentSnippet),
  named('startIndex count hasMoreComments'),
);
export const defaultResponsesForCommentRequestBody = fields(
  field('items', unregisteredSecondLevelResponseSnippet),
  named('startIndex count hasMoreResponses'),
);

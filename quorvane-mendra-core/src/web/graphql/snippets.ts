/*
 * Builds the field selections of GraphQL requests from small pieces, so that a field shared by
 * several requests is listed once. Plain lists of names are combined into selections for accounts,
 * groups and threads, and these end up in the request bodies at the end. The constants are
 * evaluated in order while the module loads, so a snippet has to stand below the ones it uses. A
 * changed name affects each selection that includes it and has to exist in the schema for the
 * types concerned.
 */
import { UserPermissionName } from '../../model';
import { nestedField, joinFields, fieldList } from '../../graphql/selection';
import { entityMetadataSnippet, userProfileDetailSnippet } from '../../graphql/memberSnippets';
import { enabledInFlags, getSchemaPermissions } from './names';

export * from '../../graphql/memberSnippets';

export const softDeleteEntityMetadataSnippet = joinFields(
  entityMetadataSnippet,
  fieldList('deleted deletedDate'),
);
export const enabledAppsSnippet = joinFields(...enabledInFlags);
export const baseCodeEntitySnippet = joinFields(entityMetadataSnippet, fieldList('code text'));
export const displayOrderCodeEntitySnippet = joinFields(baseCodeEntitySnippet, 'displayOrder');

/**
 * The names come from the model's permissions, minus the one that `getSchemaPermissions` filters
 * out because the schema lacks it. A permission added to the model is therefore requested at once,
 * and needs either a schema field or an exception there.
 */
export const userPermissionSnippet = joinFields(...getSchemaPermissions(UserPermissionName));

const blockStatus = nestedField(
  'blockStatus',
  fieldList('blockedMe numBlockedMe blockedByMe numBlockedByMe'),
);
export const userAccountSnippet = joinFields(
  fieldList('emailAddress proxyUserEmail'),
  nestedField(
    'role',
    joinFields(
      'code',
      nestedField('badge', fieldList('text hexColor')),
      nestedField('permissions', userPermissionSnippet),
    ),
  ),
  blockStatus,
  nestedField('chatGroupActivities', fieldList('chatGroupId lastViewed')),
  'hiddenUserIds',
);
/**
 * Extends the basic account with settings and reported posts. The pieces of the long string end
 * with a space because `fieldList` gets names separated by spaces; without it, two names would
 * fuse into `enableDailyMatchopenToCommunity`.
 */
export const userAccountDetailSnippet = joinFields(
  userAccountSnippet,
  nestedField('reportStatus', 'reportedPosts'),
  nestedField(
    'settings',
    fieldList(
      'dailyMatchLastUnpausedDate dailyMatchPaused emailEnabledForGroupsMarketing enableDailyMatch ' +
        'openToCommunity pushEnabledForGroupsMarketing pushEnabledForNewsAndTips ' +
        'subscribedToNewsletter showLocation',
    ),
  ),
);
/**
 * Doesn't build on `userAccountSnippet`, so it repeats the block status and hidden users. Both can
 * be used in one selection, since GraphQL merges equal fields.
 */
export const userAdminDataSnippet = joinFields(
  fieldList('oauthProvider externalId'),
  nestedField('activityStatus', fieldList('status lastOnline')),
  'ipAddresses',
  nestedField(
    'devices',
    fieldList('_id os pushToken apnsToken appVersion loggedIn apnsPushEnabled'),
  ),
  nestedField(
    'adminStatus',
    fieldList('notes isWatched isReported isSupported addedToWatchlistBy'),
  ),
  nestedField(
    'reportStatus',
    joinFields(
      fieldList('numTimesReported numTimesReporter numTimesSupported numTimesSupporter'),
      nestedField(
        'reports',
        fieldList(
          '_id date needsSupport postContent postId postLink source tellUsMore reasonCode action reportedBy',
        ),
      ),
      'reportedPosts',
    ),
  ),
  blockStatus,
  nestedField('warningStatus', nestedField('warnings', fieldList('date reason'))),
  'hiddenUserIds',
);
export const reportUserObjectSnippet = fieldList('userId source reasonCode blockUser reportedBy');

export const tokenResponseSnippet = fieldList(
  '_id accessToken accessTokenExpirationTime refreshToken refreshTokenExpirationTime sendbirdToken streamToken',
);
export const coreLoginResponseSnippet = joinFields(
  tokenResponseSnippet,
  nestedField('userAccount', userAccountDetailSnippet),
  nestedField('userProfile', userProfileDetailSnippet),
);

export const chatGroupSnippet = joinFields(
  entityMetadataSnippet,
  fieldList('appName code title subtitle displayOrder pinnedActivityId pinType'),
  nestedField('image', fieldList('contentType uploadUrl url')),
  nestedField('state', fieldList('value startTime')),
);
const targets = joinFields(
  fieldList('type inputType'),
  nestedField('data', fieldList('value min max excluded')),
);
/**
 * Includes its own outer field, so it belongs directly in the selection of a type that has
 * `targetingData`. Read and write targets share one shape.
 */
export const targetingDataSnippet = nestedField(
  'targetingData',
  joinFields(nestedField('read', targets), nestedField('write', targets)),
);
export const featureFlagSnippet = fieldList(
  '_id appName loginViewEnabled loginQuorvaneEnabled loginGoogleEnabled loginAppleEnabled ' +
    'loginFacebookEnabled registrationViewEnabled resetPasswordViewEnabled maintenanceModeEnabled ' +
    'created lastUpdated lastUpdatedBy',
);

export const streamArticleSnippet = fieldList(
  'id url imageUrl title source sourceCode category categoryCode description publishedDate author authorName',
);
export const feedArticlesSnippet = joinFields(
  fieldList('type category description'),
  nestedField('articles', streamArticleSnippet),
);
const imageFields = fieldList('url height width');
/**
 * Common fields of posts, comments and replies. A field added here is requested at all three
 * levels and must exist on each of their types.
 */
export const baseThreadSnippet = joinFields(
  fieldList(
    'id userId username badgeColor showBadge badgeText profileImageUrl rawTimestamp formattedTimestamp ' +
      'groupId groupName content',
  ),
  nestedField('mentions', fieldList('userId username')),
  nestedField('images', imageFields),
  nestedField(
    'openGraphData',
    joinFields(
      fieldList('description duration'),
      nestedField('images', imageFields),
      fieldList('siteName title type url'),
      nestedField('videos', imageFields),
    ),
  ),
  nestedField('reactionCounts', fieldList('love smile strong')),
  'numLinksRemoved',
);
export const unregisteredSecondLevelResponseSnippet = joinFields(
  baseThreadSnippet,
  fieldList('threadId parentCommentId numLinksRemoved'),
);
/**
 * GraphQL selections can't be recursive, so the nesting is spelled out: a post selects comments, a
 * comment selects responses, and a response selects no further level.
 */
export const unregisteredCommentSnippet = joinFields(
  baseThreadSnippet,
  fieldList('threadId foreignId numResponses numLinksRemoved'),
  nestedField('responses', unregisteredSecondLevelResponseSnippet),
);
export const unregisteredthreadSnippet = joinFields(
  'type',
  baseThreadSnippet,
  fieldList('totalResponses numComments numLinksRemoved'),
  nestedField('comments', unregisteredCommentSnippet),
  'wasPinnedLive',
);
/**
 * Items can have different types, and `__typename` tells the reader which fragment applied. An
 * item of some other type would return nothing but that name. All three fragments select `type`,
 * and GraphQL accepts this only if the field has the same output type in each of them.
 */
export const defaultFeedRequestFragment = joinFields(
  '__typename',
  nestedField('... on UnregisteredFeedThread', unregisteredthreadSnippet),
  nestedField('... on PlaceholderFeedItem', 'type'),
  nestedField('... on FeedArticlesByCategory', feedArticlesSnippet),
);

// Response fields of whole requests.
export const defaultFeedRequestBody = nestedField('items', defaultFeedRequestFragment);
export const defaultGroupFeedRequestBody = joinFields(
  nestedField(
    'chatGroup',
    joinFields(fieldList('_id title subtitle'), nestedField('image', 'url')),
  ),
  defaultFeedRequestBody,
);
export const defaultThreadRequestBody = joinFields(
  nestedField('thread', unregisteredthreadSnippet),
  fieldList('commentStartIndex numCommentsLoaded hasMoreComments'),
);
export const defaultCommentRequestBody = joinFields(
  nestedField('items', unregisteredCommentSnippet),
  fieldList('startIndex count hasMoreComments'),
);
/**
 * Pages of replies report `hasMoreResponses`, whereas pages of comments report `hasMoreComments`,
 * so code that reads both can't rely on one name.
 */
export const defaultResponsesForCommentRequestBody = joinFields(
  nestedField('items', unregisteredSecondLevelResponseSnippet),
  fieldList('startIndex count hasMoreResponses'),
);

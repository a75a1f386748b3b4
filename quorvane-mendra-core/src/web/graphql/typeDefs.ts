import { UserPermissionName, type UserRole } from '../../model';
import { enabledInFlags, offeredPermissions } from './names';

/** Field definitions from a list in one line: "title: String, image: Image". */
const lines = (...definitions: string[]): string => definitions.join(', ').split(', ').join('\n');
const all = (names: readonly string[], type: string): string =>
  names.map((name) => `${name}: ${type}`).join(', ');

const define =
  (kind: 'type' | 'input') =>
  (name: string, ...definitions: string[]): string =>
    `${kind} ${name} {\n${lines(...definitions)}\n}`;
const type = define('type');
const input = define('input');

const metadata = 'created: GraphQLDateTime, lastUpdated: GraphQLDateTime, lastUpdatedBy: String';
const deletion = 'deleted: Boolean, deletedDate: GraphQLDateTime';
const softDelete = `_id: String, ${metadata}, ${deletion}`;

export const baseEntityFieldsDef = lines('_id: String', metadata);
export const baseSoftDeleteEntityFieldsDef = lines(softDelete);
export const baseCodeTextEntityLessFieldsDef = lines(softDelete, 'code: String, text: String');
export const baseCodeTextEntityFieldsDef = lines(
  softDelete,
  'code: String, text: String, displayOrder: Int',
);
const enabledIn = all(enabledInFlags, 'Boolean');
export const enabledInFieldsDef = lines(enabledIn);
export const tokenResponseDef = lines(
  '_id: String, accessToken: String, accessTokenExpirationTime: Float, refreshToken: String',
  'refreshTokenExpirationTime: Float, sendbirdToken: String, streamToken: String',
);
const permissions = all(offeredPermissions(UserPermissionName), 'Boolean');
export const userPermissionsDef = lines(permissions);

const imageOf = (crop: string): string =>
  `_id: String, type: String, fileName: String, folderName: String, url: String, uploadUrl: String, contentType: String, ${metadata}, ${deletion}, cropMeta: ${crop}, originalPhotoUrl: String`;
const crop = 'x: AnyType, y: AnyType, zoom: AnyType';
const badge = 'text: String, hexColor: String, imageHeight: Int, imageWidth: Int';
const group = `${softDelete}, appName: String, code: String, title: String, subtitle: String, displayOrder: Int, image: Image, pinnedActivityId: String, pinType: String, state: ChatGroupState`;

export const commonTypeDefs = [
  'scalar GraphQLDateTime',
  type('Query', '_empty: String'),
  type('Mutation', '_empty: String'),
  'scalar AnyType',
  input(
    'Filter',
    'field: String, value: AnyType, type: String, leftProperty: String, rightProperty: String',
    'leftFilter: Filter, rightFilter: Filter, or: Boolean',
  ),
  input('SortParameter', 'field: String, ascending: Boolean'),
  input('PagingParameter', 'startIndex: Int, count: Int'),
  type('CropMetaData', crop),
  input('CropMetaDataInput', crop),
  input('ImageInput', imageOf('CropMetaDataInput')),
  type('Image', imageOf('CropMetaData')),
  type('SuccessResponse', 'success: Boolean'),
  input('CodeInput', '_id: String, code: String'),
  type('CodeOutput', '_id: String, code: String, text: String'),
  type('DeleteApiResponse', '_id: String'),
  input(
    'ActivationIdentifiersInput',
    'gaClientId: String, trackerAnonymousId: String, trackerSessionId: String, correlationId: String',
  ),
  type('TargetValue', 'value: AnyType, min: AnyType, max: AnyType, excluded: Boolean'),
  type('TargetOption', 'type: String, inputType: String, data: TargetValue'),
  type('ChatGroupState', 'value: String, startTime: GraphQLDateTime'),
  type('ChatGroup', group, 'canUserPost: Boolean'),
  type('ChatGroupWithAdminData', group, 'targetingData: TargetingData'),
  type('TargetingData', 'read: [TargetOption], write: [TargetOption]'),
  input(
    'UserRoleInput',
    '_id: String, code: String, badge: UserRoleBadgeInput, permissions: UserPermissionsInput',
  ),
  type(
    'UserRole',
    '_id: String, code: String, badge: UserRoleBadge, permissions: UserPermissions',
    metadata,
    deletion,
  ),
  type('UserRoleBadge', badge, 'image: Image'),
  input('UserRoleBadgeInput', badge, 'image: ImageInput'),
  type('UserPermissions', permissions),
  input('UserPermissionsInput', permissions),
].join('\n\n');

/** What posts, comments and replies have in common. */
const feedItem =
  'id: String, type: String, userId: String, username: String, badgeColor: String, showBadge: Boolean, ' +
  'badgeText: String, profileImageUrl: String, rawTimestamp: String, formattedTimestamp: String, groupId: String, ' +
  'groupName: String, content: String, mentions: [StreamMention], images: [FeedImage], ' +
  'openGraphData: FeedOpenGraphData, reactionCounts: FeedReactionCounts';
const picture = 'height: Int, width: Int, url: String';
const page = 'startIndex: Int, count: Int';

export const streamTypeDefs = [
  'union FeedItem = PlaceholderFeedItem | FeedArticlesByCategory | UnregisteredFeedThread',
  type('PlaceholderFeedItem', 'type: String'),
  type(
    'FeedArticlesByCategory',
    'type: String, category: String, description: String, articles: [FeedArticle]',
  ),
  type(
    'FeedArticle',
    'id: String, url: String, imageUrl: String, title: String, source: String, sourceCode: String, category: String',
    'categoryCode: String, description: String, publishedDate: String, author: String, authorName: String',
  ),
  type('FeedThread', feedItem, 'totalResponses: Int, numComments: Int, comments: [FeedComment]'),
  type(
    'UnregisteredFeedThread',
    feedItem,
    'totalResponses: Int, numComments: Int, comments: [UnregisteredFeedComment], originalNumComments: Int',
    'originalTotalResponses: Int, numLinksRemoved: Int, wasPinnedLive: Boolean',
  ),
  type(
    'FeedComment',
    feedItem,
    'threadId: String, foreignId: String, responses: [SecondLevelComment], numResponses: Int',
  ),
  type(
    'UnregisteredFeedComment',
    feedItem,
    'threadId: String, foreignId: String, responses: [UnregisteredSecondLevelComment], numResponses: Int',
    'originalNumResponses: Int, numLinksRemoved: Int',
  ),
  type('SecondLevelComment', feedItem, 'threadId: String, parentCommentId: String'),
  type(
    'UnregisteredSecondLevelComment',
    feedItem,
    'threadId: String, parentCommentId: String, numLinksRemoved: Int',
  ),
  type('StreamMention', 'userId: String, username: String'),
  type('FeedImage', picture),
  type('OpenGraphVideo', picture),
  type(
    'FeedOpenGraphData',
    'description: String, duration: String, images: [FeedImage], siteName: String, title: String, type: String',
    'url: String, videos: [OpenGraphVideo]',
  ),
  type('FeedReactionCounts', 'love: Int, smile: Int, strong: Int'),
  type('UnregisteredFeedResponse', 'items: [FeedItem]', page),
  type('UnregisteredGroupFeedResponse', 'items: [FeedItem]', page, 'chatGroup: ChatGroup'),
  type(
    'UnregisteredEmailDigestResponse',
    'articles: [FeedArticle], activities: [UnregisteredFeedThread]',
  ),
  type(
    'GetThreadResponse',
    'thread: UnregisteredFeedThread, commentStartIndex: Int, numCommentsLoaded: Int, hasMoreComments: Boolean',
  ),
  type('GetCommentsResponse', 'items: [UnregisteredFeedComment]', page, 'hasMoreComments: Boolean'),
  type(
    'GetResponsesForCommentResponse',
    'items: [UnregisteredSecondLevelComment]',
    page,
    'hasMoreResponses: Boolean',
  ),
].join('\n\n');

const featureFlags = `${softDelete}, appName: String, ${all(
  [
    'loginViewEnabled',
    'loginQuorvaneEnabled',
    'loginGoogleEnabled',
    'loginAppleEnabled',
    'loginFacebookEnabled',
    'registrationViewEnabled',
    'resetPasswordViewEnabled',
    'maintenanceModeEnabled',
  ],
  'Boolean',
)}`;
export const featureFlagTypeDefs = [
  input('FeatureFlagConfigInput', featureFlags),
  type('FeatureFlagConfig', featureFlags),
].join('\n\n');

export const baseDataEntityTypeDefs = type(
  'ArticleCategory',
  '_id: String, code: String, adTargeting: String, text: String, displayOrder: Int, mSiteId: String',
  enabledIn,
  'excludeFromPublicFeed: Boolean, excludeFromPrivateFeed: Boolean, showOnWeb: Boolean, description: String',
  metadata,
  deletion,
  'marqueeCircularImage: Image, marqueeBackgroundImage: Image',
);

/** A role as it is sent: without what the back end writes itself. */
export const convertRoleToUserRoleInput = ({
  _id,
  code,
  badge: ownBadge,
  permissions: rights,
}: UserRole & { _id?: string }) => ({ _id, code, badge: ownBadge, permissions: rights });

/*
 * Builds GraphQL schema text from comma-separated strings of field definitions. Field lists used
 * in several places stay such strings until type or input wraps them in a named block with one
 * field per line. The exports whose names end in TypeDefs are complete definitions, while the
 * other string exports are bare field lists that belong inside a block. The complete ones depend
 * on commonTypeDefs for the date scalar, Image and ChatGroup, so a schema has to include it with
 * them. All strings are put together once, when the module loads.
 */
import { UserPermissionName, type UserRole } from '../../model';
import { enabledInFlags, getSchemaPermissions } from './names';

/** Puts field definitions such as "title: String, image: Image" on separate lines. */
const lines = (...definitions: string[]): string => definitions.join(', ').split(', ').join('\n');
/**
 * Returns one string because callers insert it into longer lists: the names a and b with the type
 * Int give "a: Int, b: Int". An empty list of names gives an empty string.
 */
const defineFields = (names: readonly string[], type: string): string =>
  names.map((name) => `${name}: ${type}`).join(', ');

/**
 * Takes the kind first, so that type and input share one layout.
 * define('type')('DeleteApiResponse', '_id: String') gives the opening line with the name, the
 * field on its own line and the closing brace.
 */
const define =
  (kind: 'type' | 'input') =>
  (name: string, ...definitions: string[]): string =>
    `${kind} ${name} {\n${lines(...definitions)}\n}`;
const type = define('type');
const input = define('input');

/**
 * Fields are separated by a comma and one space, since lines splits at exactly that. Another
 * separator would leave several fields on one line.
 */
const metadataFields =
  'created: GraphQLDateTime, lastUpdated: GraphQLDateTime, lastUpdatedBy: String';
const deletionFields = 'deleted: Boolean, deletedDate: GraphQLDateTime';
/**
 * Has no block around it, so that it can begin longer lists such as groupFields and
 * featureFlagFields.
 */
const softDeletableFields = `_id: String, ${metadataFields}, ${deletionFields}`;

export const baseEntityFieldsDef = lines('_id: String', metadataFields);
export const baseSoftDeleteEntityFieldsDef = lines(softDeletableFields);
/** Like `baseCodeTextEntityFieldsDef`, but without `displayOrder`. */
export const baseCodeTextEntityLessFieldsDef = lines(
  softDeletableFields,
  'code: String, text: String',
);
export const baseCodeTextEntityFieldsDef = lines(
  softDeletableFields,
  'code: String, text: String, displayOrder: Int',
);
/**
 * The unsplit list is kept beside the export because ArticleCategory places it among its own
 * fields, where type does the splitting.
 */
const enabledInFields = defineFields(enabledInFlags, 'Boolean');
export const enabledInFieldsDef = lines(enabledInFields);
/**
 * The expiration times are Float because GraphQL's Int ends at 2147483647, which is too small for
 * a present-day time in milliseconds.
 */
export const tokenResponseDef = lines(
  '_id: String, accessToken: String, accessTokenExpirationTime: Float, refreshToken: String',
  'refreshTokenExpirationTime: Float, sendbirdToken: String, streamToken: String',
);
/**
 * UserPermissions and UserPermissionsInput both take this list, so a permission that
 * getSchemaPermissions adds turns up in both and in the export below.
 */
const permissionFields = defineFields(getSchemaPermissions(UserPermissionName), 'Boolean');
export const userPermissionsDef = lines(permissionFields);

/**
 * The crop type is a parameter because a GraphQL input may not contain an object type. ImageInput
 * therefore gets CropMetaDataInput and Image gets CropMetaData, while a field added here reaches
 * both.
 */
const getImageFields = (cropType: string): string =>
  `_id: String, type: String, fileName: String, folderName: String, url: String, uploadUrl: String, contentType: String, ${metadataFields}, ${deletionFields}, cropMeta: ${cropType}, originalPhotoUrl: String`;
const cropFields = 'x: AnyType, y: AnyType, zoom: AnyType';
/**
 * Leaves out the image, since the badge's output type needs Image there and its input type needs
 * ImageInput.
 */
const badgeFields = 'text: String, hexColor: String, imageHeight: Int, imageWidth: Int';
/**
 * Fits output types only, because image and state refer to object types.
 */
const groupFields = `${softDeletableFields}, appName: String, code: String, title: String, subtitle: String, displayOrder: Int, image: Image, pinnedActivityId: String, pinType: String, state: ChatGroupState`;

/**
 * Query and Mutation have an _empty field because GraphQL accepts no object type without fields.
 * The order of the definitions is free, as one may refer to a later one, like UserRole to
 * UserRoleBadge. Filter contains itself through leftFilter and rightFilter, so conditions can
 * nest; both are nullable, which lets the nesting end.
 */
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
  type('CropMetaData', cropFields),
  input('CropMetaDataInput', cropFields),
  input('ImageInput', getImageFields('CropMetaDataInput')),
  type('Image', getImageFields('CropMetaData')),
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
  type('ChatGroup', groupFields, 'canUserPost: Boolean'),
  type('ChatGroupWithAdminData', groupFields, 'targetingData: TargetingData'),
  type('TargetingData', 'read: [TargetOption], write: [TargetOption]'),
  input(
    'UserRoleInput',
    '_id: String, code: String, badge: UserRoleBadgeInput, permissions: UserPermissionsInput',
  ),
  type(
    'UserRole',
    '_id: String, code: String, badge: UserRoleBadge, permissions: UserPermissions',
    metadataFields,
    deletionFields,
  ),
  type('UserRoleBadge', badgeFields, 'image: Image'),
  input('UserRoleBadgeInput', badgeFields, 'image: ImageInput'),
  type('UserPermissions', permissionFields),
  input('UserPermissionsInput', permissionFields),
].join('\n\n');

/** Fields shared by posts, comments and replies. */
const feedItemFields =
  'id: String, type: String, userId: String, username: String, badgeColor: String, showBadge: Boolean, ' +
  'badgeText: String, profileImageUrl: String, rawTimestamp: String, formattedTimestamp: String, groupId: String, ' +
  'groupName: String, content: String, mentions: [StreamMention], images: [FeedImage], ' +
  'openGraphData: FeedOpenGraphData, reactionCounts: FeedReactionCounts';
const imageSizeFields = 'height: Int, width: Int, url: String';
const pagingFields = 'startIndex: Int, count: Int';

/**
 * The members of FeedItem differ in their fields, so a query selects them through fragments; type
 * is a String in all three and can be asked for in each without a conflict. The unregistered types
 * form a chain of their own from thread to comment to reply. A field added to feedItemFields
 * reaches both chains at all three levels.
 */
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
  type(
    'FeedThread',
    feedItemFields,
    'totalResponses: Int, numComments: Int, comments: [FeedComment]',
  ),
  type(
    'UnregisteredFeedThread',
    feedItemFields,
    'totalResponses: Int, numComments: Int, comments: [UnregisteredFeedComment], originalNumComments: Int',
    'originalTotalResponses: Int, numLinksRemoved: Int, wasPinnedLive: Boolean',
  ),
  type(
    'FeedComment',
    feedItemFields,
    'threadId: String, foreignId: String, responses: [SecondLevelComment], numResponses: Int',
  ),
  type(
    'UnregisteredFeedComment',
    feedItemFields,
    'threadId: String, foreignId: String, responses: [UnregisteredSecondLevelComment], numResponses: Int',
    'originalNumResponses: Int, numLinksRemoved: Int',
  ),
  type('SecondLevelComment', feedItemFields, 'threadId: String, parentCommentId: String'),
  type(
    'UnregisteredSecondLevelComment',
    feedItemFields,
    'threadId: String, parentCommentId: String, numLinksRemoved: Int',
  ),
  type('StreamMention', 'userId: String, username: String'),
  type('FeedImage', imageSizeFields),
  type('OpenGraphVideo', imageSizeFields),
  type(
    'FeedOpenGraphData',
    'description: String, duration: String, images: [FeedImage], siteName: String, title: String, type: String',
    'url: String, videos: [OpenGraphVideo]',
  ),
  type('FeedReactionCounts', 'love: Int, smile: Int, strong: Int'),
  type('UnregisteredFeedResponse', 'items: [FeedItem]', pagingFields),
  type('UnregisteredGroupFeedResponse', 'items: [FeedItem]', pagingFields, 'chatGroup: ChatGroup'),
  type(
    'UnregisteredEmailDigestResponse',
    'articles: [FeedArticle], activities: [UnregisteredFeedThread]',
  ),
  type(
    'GetThreadResponse',
    'thread: UnregisteredFeedThread, commentStartIndex: Int, numCommentsLoaded: Int, hasMoreComments: Boolean',
  ),
  type(
    'GetCommentsResponse',
    'items: [UnregisteredFeedComment]',
    pagingFields,
    'hasMoreComments: Boolean',
  ),
  type(
    'GetResponsesForCommentResponse',
    'items: [UnregisteredSecondLevelComment]',
    pagingFields,
    'hasMoreResponses: Boolean',
  ),
].join('\n\n');

/**
 * Serves the input and the output type alike, which works because it holds scalars only. An object
 * type added here would make FeatureFlagConfigInput invalid.
 */
const featureFlagFields = `${softDeletableFields}, appName: String, ${defineFields(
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
  input('FeatureFlagConfigInput', featureFlagFields),
  type('FeatureFlagConfig', featureFlagFields),
].join('\n\n');

/**
 * An argument may hold one field or many, as type joins them before it splits them. A new entry in
 * enabledInFlags therefore adds its Boolean here without a change to this definition.
 */
export const baseDataEntityTypeDefs = type(
  'ArticleCategory',
  '_id: String, code: String, adTargeting: String, text: String, displayOrder: Int, mSiteId: String',
  enabledInFields,
  'excludeFromPublicFeed: Boolean, excludeFromPrivateFeed: Boolean, showOnWeb: Boolean, description: String',
  metadataFields,
  deletionFields,
  'marqueeCircularImage: Image, marqueeBackgroundImage: Image',
);

/** Converts a role to its input type, without the fields that the back end sets. */
export const convertRoleToUserRoleInput = ({
  _id,
  code,
  badge,
  permissions,
}: UserRole & { _id?: string }) => ({ _id, code, badge, permissions });

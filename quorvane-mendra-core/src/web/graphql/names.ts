import type { UserPermissionName } from '../../model';

/** Names of the properties that enable a record for an app, such as `enabledInVdr`. */
export const enabledInFlags = 'Vdr Lum Nor Osk Pel Rif Sut Tav Qeb Wen'
  .split(' ')
  .map((app) => `enabledIn${app}`);

/** Names of the permissions in the GraphQL schema, which lacks the newest one. */
export const getSchemaPermissions = (names: typeof UserPermissionName): string[] =>
  Object.keys(names).filter((name) => name !== 'canRequestUnlimitedMatches');

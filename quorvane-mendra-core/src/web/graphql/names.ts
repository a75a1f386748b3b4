import type { UserPermissionName } from '../../model';

/** Whether a record is switched on in an app of the family. */
export const enabledInFlags = 'Vdr Lum Nor Osk Pel Rif Sut Tav Qeb Wen'
  .split(' ')
  .map((app) => `enabledIn${app}`);

/** The schema doesn't know the newest one. */
export const offeredPermissions = (names: typeof UserPermissionName): string[] =>
  Object.keys(names).filter((name) => name !== 'canRequestUnlimitedMatches');

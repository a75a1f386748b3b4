/*
 * Flattens an author's role into the record kept with a post. Missing permissions become false,
 * and the role's code is written twice, as `roleName` and inside `role`.
 */
import type { PermissionRole, UserRole } from '../../../model';

export interface StoredPermissions {
  canBeReported: boolean;
  canBeBlocked: boolean;
  canOthersViewProfile: boolean;
  roleName: string;
  role: PermissionRole;
}

/** Converts an author's role to the permissions that are stored with each post and comment. */
export function convertRoleToStreamPermissionObject({
  code,
  badge,
  permissions = {},
}: UserRole): StoredPermissions {
  // Spreading an undefined `badge` adds nothing, so `role` then holds only `code`, without a
  // `showBadge: false`.
  return {
    canBeReported: Boolean(permissions.canBeReported),
    canBeBlocked: Boolean(permissions.canBeBlocked),
    canOthersViewProfile: Boolean(permissions.canOthersViewProfile),
    roleName: code,
    role: {
      code,
      ...(badge && {
        badgeImageUrl: badge.image?.url,
        hexColor: badge.hexColor,
        imageHeight: badge.imageHeight,
        imageWidth: badge.imageWidth,
        showBadge: true,
        title: badge.text,
      }),
    },
  };
}

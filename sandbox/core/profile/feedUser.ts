/*
 * Writes a member's name, first photo and role data into the feed store as the author data of
 * their posts. It is a copy, so `updateFeedUser` has to run again after a change to any of these.
 */
import { getPermissionObject } from 'quorvane-mendra-core';
import type { JsonObject, FeedStore } from '../../feeds';
import type { Member } from '../../world/types';
import { roleRecord } from './roles';

/** Returns the author data that is shown with a member's posts. */
function toFeedUser({ profile, role }: Member): JsonObject {
  const permissions = getPermissionObject({ role: roleRecord(role) });
  const { canBeReported = null, canOthersViewProfile = null, showAdminProfile } = permissions;
  const { code, showBadge, badgeImageUrl, hexColor, imageHeight, imageWidth, title } =
    permissions.role;
  // Missing values become null so that their keys survive in JSON, whereas `showAdminProfile` is
  // left out unless it's set. A role without a badge is reduced to its code.
  return {
    name: profile.username,
    profileImage: profile.photos[0] ?? '',
    permissions: {
      canBeReported,
      canOthersViewProfile,
      roleName: permissions.roleName,
      ...(showAdminProfile && { showAdminProfile }),
      role: showBadge
        ? {
            badgeImageUrl: badgeImageUrl ?? null,
            code,
            hexColor: hexColor ?? null,
            imageHeight: imageHeight ?? null,
            imageWidth: imageWidth ?? null,
            showBadge,
            title: title ?? null,
          }
        : { code },
    },
  };
}

export const updateFeedUser = (feeds: FeedStore, member: Member): void =>
  feeds.updateUser(member.id, toFeedUser(member));

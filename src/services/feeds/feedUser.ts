import type { PermissionObject } from 'quorvane-mendra-core';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { changeAuthor } from '@/services/posts/postCache';
import type { UserState } from '@/store';
import { feedClient, isInSession, type FeedClient } from './feedClient';
import { reportFeedFailure } from './feedFailures';
import type { ActivityPermissions, FeedUserData } from './types';

/** Returns the permissions that other members may see. They are stored with each post and comment. */
export function sanitizePermissions(
  permissions?: Partial<PermissionObject> | null,
): ActivityPermissions {
  if (!permissions) return {};
  const { canBeReported, canOthersViewProfile, roleName, showAdminProfile, role } = permissions;
  const publicPermissions: ActivityPermissions = { canBeReported, canOthersViewProfile, roleName };
  if (showAdminProfile) publicPermissions.showAdminProfile = true;
  if (role?.showBadge) {
    const { badgeImageUrl, code, hexColor, imageHeight, imageWidth, showBadge, title } = role;
    publicPermissions.role = {
      badgeImageUrl,
      code,
      hexColor,
      imageHeight,
      imageWidth,
      showBadge,
      title,
    };
  } else if (role) {
    publicPermissions.role = { code: role.code };
  }
  return publicPermissions;
}

/** Returns the signed-in member's public data, which other members' devices receive with each post. */
export const getPublicUserData = ({
  oauthId = '',
  displayName,
  photos,
  permissions,
}: Pick<UserState, 'oauthId' | 'displayName' | 'photos' | 'permissions'>): FeedUserData => ({
  UserID: oauthId,
  name: displayName,
  profileImage: photos[0],
  permissions: sanitizePermissions(permissions),
});

/** The last data sent, serialized, to skip repeated updates: at start-up, several steps send the same data. */
let lastSent = '';

let pendingDeletion: Promise<unknown> | undefined;

/** Keeps pending updates from storing the member's data again while their account is being deleted. */
export function blockNewEntries(deletion: Promise<void>): Promise<void> {
  pendingDeletion = deletion.catch(() => {});
  return deletion;
}

async function sendUser(
  client: FeedClient,
  member: UserState,
  matchStatus: string | null,
  hasPushPermission?: boolean,
): Promise<void> {
  const { oauthId = '', displayName, photos, permissions, settings } = member;
  if (!displayName) return; // the profile isn't loaded yet
  try {
    const properties = await QVAnalytics.getUserProfileProperties(member);
    if (!isInSession(client)) return;

    // Other members' devices receive `data`. The member's answers are only in `profileEntry`, for the service.
    const data: FeedUserData = {
      ...getPublicUserData(member),
      'QVMatch:Status': matchStatus,
      'OS:PushStatus': hasPushPermission,
    };
    const profileEntry = {
      ...properties,
      ...data,
      permissions,
      'Settings:Notifications:Groups': settings.pushEnabledForGroupsMarketing,
      'Settings:Notifications:Messages': settings.pushEnabledForUserInitiatedActions,
      'Settings:Notifications:News': settings.pushEnabledForNewsAndTips,
      'Settings:Notifications:ProfileVisible': settings.openToCommunity,
    };
    const serialized = JSON.stringify([member.streamToken, data, profileEntry]);
    if (serialized === lastSent) return;
    lastSent = serialized;
    changeAuthor(oauthId, { name: displayName, profileImage: photos[0] ?? null });
    client
      .user(oauthId)
      .update(data)
      .catch((failure: unknown) => {
        lastSent = '';
        QVErrorTracker.notify(failure);
      });

    try {
      await client.collections.update('user-profile', oauthId, profileEntry);
    } catch (failure) {
      const { response } = failure as { response?: { status?: number } };
      if (response?.status !== 404) throw failure; // 404: there is no entry yet, or it was deleted with the account
      await pendingDeletion;
      if (!isInSession(client)) return;
      await client.collections
        .add('user-profile', oauthId, profileEntry)
        .catch((addFailure: unknown) => {
          lastSent = '';
          QVErrorTracker.notify(addFailure);
        });
    }
  } catch (failure) {
    lastSent = '';
    if (isInSession(client)) reportFeedFailure(failure, { Type: 'User Update', ID: oauthId });
  }
}

let lastUpdate: Promise<void> = Promise.resolve();

/**
 * Updates the member at the feed service: the public data next to their posts, and the entry that personalizes their home feed. Also
 * changes their name and photo on cached posts. Updates run one after the other, so that the last one wins. Errors are reported here.
 */
export function updateUser(
  member: UserState,
  matchStatus: string | null,
  hasPushPermission?: boolean,
): Promise<void> {
  // Not created when it's the update's turn: if the session has ended by then, the update must not be sent.
  const client = feedClient(member.streamToken);
  if (client)
    lastUpdate = lastUpdate.then(() => sendUser(client, member, matchStatus, hasPushPermission));
  return lastUpdate;
}

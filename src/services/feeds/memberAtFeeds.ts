import type { PermissionObject } from 'quorvane-mendra-core';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { changeAuthor } from '@/services/posts/posts';
import type { UserState } from '@/store';
import { feedClient } from './feedClient';
import { reportFeedFailure } from './feedFailures';
import type { ActivityPermissions, FeedUserData } from './types';

/** Those of a member's rights that everybody may see. They are kept with each post and comment. */
export function sanitizePermissions(
  permissions?: Partial<PermissionObject> | null,
): ActivityPermissions {
  if (!permissions) return {};
  const { canBeReported, canOthersViewProfile, roleName, showAdminProfile, role } = permissions;
  const shown: ActivityPermissions = { canBeReported, canOthersViewProfile, roleName };
  if (showAdminProfile) shown.showAdminProfile = true;
  if (role?.showBadge) {
    const { badgeImageUrl, code, hexColor, imageHeight, imageWidth, showBadge, title } = role;
    shown.role = { badgeImageUrl, code, hexColor, imageHeight, imageWidth, showBadge, title };
  } else if (role) {
    shown.role = { code: role.code };
  }
  return shown;
}

/** What every reader's device gets with the member's posts. */
export const publicDataOf = ({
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

/** What the service was told last. When the app starts, several steps say the same. */
let told = '';

async function write(
  member: UserState,
  matchStatus: string | null,
  hasPushPermission?: boolean,
): Promise<void> {
  const { oauthId = '', displayName, photos, permissions, settings } = member;
  if (!displayName) return; // the profile is still to come
  try {
    const properties = await QVAnalytics.getUserProfileProperties(member);
    const client = feedClient(member.streamToken);
    if (!client) return;

    // Every reader's device gets this. What the member has answered is for the service alone.
    const data: FeedUserData = {
      ...publicDataOf(member),
      'QVMatch:Status': matchStatus,
      'OS:PushStatus': hasPushPermission,
    };
    const entry = {
      ...properties,
      ...data,
      permissions,
      'Settings:Notifications:Groups': settings.pushEnabledForGroupsMarketing,
      'Settings:Notifications:Messages': settings.pushEnabledForUserInitiatedActions,
      'Settings:Notifications:News': settings.pushEnabledForNewsAndTips,
      'Settings:Notifications:ProfileVisible': settings.openToCommunity,
    };
    const text = JSON.stringify([member.streamToken, data, entry]);
    if (text === told) return;
    told = text;
    changeAuthor(oauthId, { name: displayName, profileImage: photos[0] ?? null });
    client
      .user(oauthId)
      .update(data)
      .catch((failure: unknown) => {
        told = '';
        QVErrorTracker.notify(failure);
      });

    try {
      await client.collections.update('user-profile', oauthId, entry);
    } catch (failure) {
      const { response } = failure as { response?: { status?: number } };
      if (response?.status !== 404) throw failure;
      await client.collections.add('user-profile', oauthId, entry).catch((refusal: unknown) => {
        told = '';
        QVErrorTracker.notify(refusal);
      });
    }
  } catch (failure) {
    told = '';
    reportFeedFailure(failure, { Type: 'User Update', ID: oauthId });
  }
}

let latest: Promise<void> = Promise.resolve();

/**
 * Brings what the feed service knows of the member up to date: what others see beside the posts, and the entry that the
 * service chooses the home timeline by. One after the other, so that the last one counts. Failures are reported here.
 */
export function updateUser(...change: Parameters<typeof write>): Promise<void> {
  latest = latest.then(() => write(...change));
  return latest;
}

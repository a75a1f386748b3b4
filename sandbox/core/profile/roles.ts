/*
 * Decides what each seeded role may do and how its badge looks. A fixed table maps a role to its
 * list of permissions. `hasPermission` searches that list, and `roleRecord` asks it about every
 * permission name of the core package to build a complete `UserRole`, badge included.
 */
import { getUserRoleTitle, UserPermissionName } from 'quorvane-mendra-core';
import type { UserRole } from 'quorvane-mendra-core';
import { badgeTitles } from '../../files/badgeTitles';
import type { SeedRole } from '../../seed/types';
import { withoutPrototype } from '../../world/withoutPrototype';

type Permission = keyof typeof UserPermissionName;

/**
 * Every role below spreads this list, so a name added here is granted to all of them, unverified
 * members included.
 */
const basicPermissions: Permission[] = [
  'canReportOthers',
  'canBlockOthers',
  'canBeSearched',
  'canDeleteOwnPosts',
  'canOthersViewProfile',
  'canReadChatGroups',
  'canChangePassword',
  'canReadOwnUserAccount',
  'canWriteOwnUserAccount',
  'canDeleteOwnUserAccount',
  'canRequestPhoneVerification',
  'canRequestPasswordResetEmail',
  'canAddUpdateDevices',
  'canReadUserProfiles',
  'canReadUsernames',
  'canReadCommunityList',
  'canReadOnlineUsers',
  'canRequestTypeaheadUsers',
  'canReadOwnMatchRequests',
];
/** Not rights of the member, but what others may do to them. */
const subjectToModeration: Permission[] = ['canBeReported', 'canBeBlocked', 'canBeWarned'];
const verifiedPermissions: Permission[] = [
  'canPostInChatGroups',
  'canChangeUsername',
  'canCreateMatchRequest',
  'canReceiveMatchRequest',
  'canDeleteMatchRequest',
  'canOneToOneChat',
];
const moderatorPermissions: Permission[] = [
  'canDeleteOthersPosts',
  'canMakeAnnouncement',
  'canPinLiveChats',
  'canPinPosts',
  'canTagActivities',
  'showAdminProfile',
  'canAdministerChatGroupMessages',
  'canRequestUnlimitedMatches',
];

/**
 * The `Record` type makes the compiler reject a seeded role that has no entry. The last four roles
 * leave out `subjectToModeration`, so `hasPermission('expert_public', 'canBeBlocked')` is false,
 * while for `ambassador` it is true.
 */
const permissionsByRole: Record<SeedRole, Permission[]> = {
  unverified_user: [...basicPermissions, ...subjectToModeration],
  verified_user: [...basicPermissions, ...subjectToModeration, ...verifiedPermissions],
  ambassador: [...basicPermissions, ...subjectToModeration, ...verifiedPermissions],
  'vdr-community_guide': [
    ...basicPermissions,
    ...subjectToModeration,
    ...verifiedPermissions,
    'canPinPosts',
  ],
  community_influencer: [...basicPermissions, ...verifiedPermissions, 'canPinLiveChats'],
  expert_public: [...basicPermissions, ...verifiedPermissions],
  community_manager: [...basicPermissions, ...verifiedPermissions, ...moderatorPermissions],
  quorvane_user: [...basicPermissions, ...verifiedPermissions, ...moderatorPermissions],
};

/**
 * A role without an entry gets the fallback in `roleRecord`, which is the same colour as that of
 * `community_manager`.
 */
export const badgeColors: Partial<Record<string, string>> = withoutPrototype({
  community_manager: '#B3235F',
  community_influencer: '#6B4FA0',
  expert_public: '#1F6F78',
  ambassador: '#A35A00',
  'vdr-community_guide': '#3F6B35',
});

export const badgeHeight = 16;

export const hasPermission = (role: SeedRole, permission: Permission): boolean =>
  permissionsByRole[role].includes(permission);

export function roleRecord(code: SeedRole): UserRole {
  // If the title is empty, `badge` becomes that falsy value instead of an object. A title that
  // `badgeTitles` doesn't list still gets a badge, with a width of 0.
  const text = getUserRoleTitle(code);
  // The lists above hold the keys of `UserPermissionName`, but these are its values, so the lookup
  // relies on both being spelled alike. The record names every permission with an explicit true or
  // false, not just the granted ones.
  const names = Object.values(UserPermissionName);
  return {
    code,
    permissions: Object.fromEntries(names.map((name) => [name, hasPermission(code, name)])),
    badge: text && {
      text,
      hexColor: badgeColors[code] ?? '#B3235F',
      imageHeight: badgeHeight,
      imageWidth: badgeTitles[text]?.width ?? 0,
      image: { url: `/files/UserRoles/${code}.svg` },
    },
  };
}

/**
 * Defines role codes and derives from a code the badge title to show.
 * `getCommunityGuideRoleForApp` prefixes the generic guide code with an app name, and
 * `getUserRoleTitle` recognizes the result by the part after the prefix. Other codes need an exact
 * entry in `titlesByRole`.
 */
export const UserRoleNames = {
  ADMIN: 'admin',
  COMMUNITY_MANAGER: 'community_manager',
  INTERNAL_USER: 'quorvane_user',
  UNVERIFIED_USER: 'unverified_user',
  VERIFIED_USER: 'verified_user',
  GUEST_HOST: 'community_influencer',
  EXPERT_PRIVATE: 'expert_private',
  EXPERT_PUBLIC: 'expert_public',
  AMBASSADOR: 'ambassador',
  /** Generic role. Each app has its own guide role, see `getCommunityGuideRoleForApp`. */
  COMMUNITY_GUIDE: 'community_guide',
} as const;
export type UserRoleNames = (typeof UserRoleNames)[keyof typeof UserRoleNames];

export const UserRoleBadgeTitles = {
  COMMUNITY_MANAGER: 'Admin',
  GUEST_HOST: 'Guest Host',
  EXPERT_PRIVATE: 'Expert',
  EXPERT_PUBLIC: 'Expert',
  AMBASSADOR: 'Ambassador',
  COMMUNITY_GUIDE: 'Guide',
} as const;
export type UserRoleBadgeTitles = (typeof UserRoleBadgeTitles)[keyof typeof UserRoleBadgeTitles];

export const getCommunityGuideRoleForApp = (appName: string): string =>
  `${appName}-${UserRoleNames.COMMUNITY_GUIDE}`;

/**
 * Keyed by `string` rather than by the union of role names, so that role codes of any origin can
 * be looked up without a cast.
 */
const titlesByRole = new Map<string, UserRoleBadgeTitles>([
  [UserRoleNames.AMBASSADOR, UserRoleBadgeTitles.AMBASSADOR],
  [UserRoleNames.GUEST_HOST, UserRoleBadgeTitles.GUEST_HOST],
  [UserRoleNames.EXPERT_PRIVATE, UserRoleBadgeTitles.EXPERT_PRIVATE],
  [UserRoleNames.EXPERT_PUBLIC, UserRoleBadgeTitles.EXPERT_PUBLIC],
  [UserRoleNames.COMMUNITY_MANAGER, UserRoleBadgeTitles.COMMUNITY_MANAGER],
]);

/** Returns the badge title of a role, or null if the role has no badge. */
export const getUserRoleTitle = (role?: string | null): UserRoleBadgeTitles | null => {
  if (!role) return null;
  // A substring test, because guide codes vary by app: "vdr-community_guide" and plain
  // "community_guide" both give "Guide".
  if (role.includes(UserRoleNames.COMMUNITY_GUIDE)) return UserRoleBadgeTitles.COMMUNITY_GUIDE;
  // Roles without an entry, such as "admin", end up as null.
  return titlesByRole.get(role) ?? null;
};

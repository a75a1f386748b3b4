export const isStringEmpty = (text?: string | null): boolean => !text?.trim();

type WithPermissions<Permissions> = { permissions?: Permissions } | null;

/** Permissions of a post's author: the current ones from the feed service, or those stored in the post. */
export const getPermissions = <Permissions>(
  author?: { data?: WithPermissions<Permissions> } | null,
  activity?: WithPermissions<Permissions>,
): Permissions | undefined => author?.data?.permissions ?? activity?.permissions;

const roleLabels: Record<string, string> = {
  unverified_user: 'Unverfied community member',
  community_influencer: 'Community influencer',
  expert_public: 'Expert',
  expert_private: 'Expert',
  ambassador: 'Ambassador',
  admin: 'Admin',
};

/** Returns the label of a member's badge. */
export function renderRoleLabel(roleCode: string | null | undefined, appCode: string) {
  if (!roleCode) return null;
  if (roleCode === `${appCode}-community_guide`) return 'Guide';
  return roleLabels[roleCode] ?? 'Community member';
}

export const isStringEmpty = (text?: string | null): boolean => !text?.trim();

type Permitted<Permissions> = { permissions?: Permissions } | null;

/** What the author of a post may do: as the feed service knows them now, else as it was at the time of the post. */
export const getPermissions = <Permissions>(
  author?: { data?: Permitted<Permissions> } | null,
  activity?: Permitted<Permissions>,
): Permissions | undefined => author?.data?.permissions ?? activity?.permissions;

const roleLabels: Record<string, string> = {
  unverified_user: 'Unverfied community member',
  community_influencer: 'Community influencer',
  expert_public: 'Expert',
  expert_private: 'Expert',
  ambassador: 'Ambassador',
  admin: 'Admin',
};

/** The text of a member's badge. */
export function renderRoleLabel(roleCode: string | null | undefined, appCode: string) {
  if (!roleCode) return null;
  if (roleCode === `${appCode}-community_guide`) return 'Guide';
  return roleLabels[roleCode] ?? 'Community member';
}

/*
 * Translates a role into the handle that stands in for a name. The lookup map is built on first
 * use and kept in the module until `resetRoleMap` drops it.
 */
import { UserRoleNames } from '../../../model';

// Shown to visitors in place of member names.
export const ANONYMOUS_ADMIN = '@admin';
export const ANONYMOUS_AMBASSADOR = '@ambassador';
export const ANONYMOUS_EXPERT = '@expert';
export const ANONYMOUS_GUEST_HOST = '@guest-host';
export const ANONYMOUS_GUIDE = '@guide';
export const ANONYMOUS_USERNAME = '@member';

/**
 * Several roles share a handle, so a handle can't be turned back into one role.
 */
const createRoleMap = () =>
  new Map<string, string>([
    [UserRoleNames.ADMIN, ANONYMOUS_ADMIN],
    [UserRoleNames.COMMUNITY_MANAGER, ANONYMOUS_ADMIN],
    [UserRoleNames.GUEST_HOST, ANONYMOUS_GUEST_HOST],
    [UserRoleNames.EXPERT_PRIVATE, ANONYMOUS_EXPERT],
    [UserRoleNames.EXPERT_PUBLIC, ANONYMOUS_EXPERT],
    [UserRoleNames.AMBASSADOR, ANONYMOUS_AMBASSADOR],
    [UserRoleNames.COMMUNITY_GUIDE, ANONYMOUS_GUIDE],
  ]);

let roleMap: Map<string, string> | undefined;

export function resetRoleMap(): void {
  roleMap = undefined;
}

export function getUiTextForRole(role?: string | null): string {
  roleMap ??= createRoleMap();
  return roleMap.get(role ?? '') || ANONYMOUS_USERNAME;
}

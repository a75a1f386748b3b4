/*
 * Turns the role of a feed record into badge fields, treating empty strings, other types and
 * "null" in any casing as missing.
 */
import { getUserRoleTitle, type PermissionRole } from '../../../model';
import type { FeedBadgeInfo } from './records';

/** Role in a feed record. Missing values may be the string "null". */
type Role = { [Field in keyof PermissionRole]?: PermissionRole[Field] | null | boolean };

const textOf = (value: unknown): string | null =>
  typeof value === 'string' && value !== '' && value.toLowerCase() !== 'null' ? value : null;

/**
 * A title wins over the code, which is only looked up without one.
 */
export const getBadgeInfo = (role?: Role | null): FeedBadgeInfo => ({
  badgeColor: textOf(role?.hexColor)?.toLowerCase() ?? null,
  showBadge: Boolean(role?.showBadge),
  badgeText: textOf(role?.title) ?? getUserRoleTitle(textOf(role?.code)),
});

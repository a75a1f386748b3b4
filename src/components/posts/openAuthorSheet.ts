/*
 * Builds the menu for the author of a group's post or comment and passes it to the action sheet.
 * Which items it has depends on the author, on what the page passes in and on the configuration.
 * The profile and mention items record an analytics event before they act, while the item that
 * copies a deep link doesn't.
 */
import { setStringAsync } from 'expo-clipboard';
import { QVConfig } from '@/config/QVConfig';
import { showDialog } from '@/platform/dialogs/dialog';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import {
  getAuthor,
  flattenRecord,
  isActive,
  getAuthorPermissions,
  type Author,
  type FlatRecord,
  type PostOrComment,
} from '@/services/members/authors';
import { isBlocked } from '@/services/members/isBlocked';
import type { KebabMenuItem } from '@/services/members/postMenu';
import { member } from '@/services/session/appStore';
import { showActionSheet } from '../menus/bottomSheet';

const { GROUPS, MP_ACTIONS } = analyticsEvents;

interface SheetOptions {
  /** ID of the group that the record belongs to. */
  feedId?: string;
  viewProfile: (memberId: string) => unknown;
  /** Inserts a mention into the page's text field, if it has one. */
  mention?: (author: Author) => void;
}

function copyDeepLink(feedId: string | undefined, item: FlatRecord): void {
  // The caller's `feedId` wins over the record's own, and `foreign_id` over `id`: feed "tea" and a
  // record with only the id "c2" give `groups/tea/c2`.
  const link = `${QVConfig.get('deeplinkPrefix')}groups/${feedId ?? item.feedId}/${item.foreign_id ?? item.id}`;
  void setStringAsync(link);
  showDialog('', `${link}\n\nhas been copied to the clipboard.`, [{ text: strings.labels.ok }]);
}

/** Opens a menu with actions for the author of a group's post or comment. */
export function openAuthorSheet(
  record: PostOrComment,
  { feedId, viewProfile, mention }: SheetOptions,
): void {
  const author = getAuthor(record);
  // For an inactive or blocked author, the tap has no effect.
  if (!isActive(author) || isBlocked(author.id)) return;
  const isOwn = author.id === member().oauthId;
  // Only an explicit false hides the profile of someone else. Missing permissions count as
  // allowed.
  const canViewProfile = isOwn || getAuthorPermissions(record)?.canOthersViewProfile !== false;
  const createMenuItem = (
    label: string,
    Action: string,
    onPress: () => unknown,
  ): KebabMenuItem => ({
    label,
    action() {
      QVAnalytics.event(GROUPS.PROFILE_TAPPED, { Action });
      void onPress();
    },
  });
  const viewProfileItem = createMenuItem(strings.groups.viewProfile, MP_ACTIONS.VIEW_PROFILE, () =>
    viewProfile(author.id),
  );
  const copyLinkItem = {
    label: strings.devMode.showDeepLinkToMessage,
    action: () => copyDeepLink(feedId, flattenRecord(record)),
  };
  const menuItems = [
    ...(canViewProfile ? [viewProfileItem] : []),
    ...(mention && !isOwn
      ? [createMenuItem(`@${author.data?.name}`, MP_ACTIONS.MENTION, () => mention(author))]
      : []),
    ...(QVConfig.get('devMode') ? [copyLinkItem] : []),
  ];
  // The list is empty if, for example, the author hides their profile, the page passes no
  // `mention` and `devMode` is off.
  if (menuItems.length > 0) showActionSheet(menuItems);
}

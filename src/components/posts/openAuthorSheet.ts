import { setStringAsync } from 'expo-clipboard';
import { QVConfig } from '@/config/QVConfig';
import { showDialog } from '@/platform/dialogs/dialog';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import {
  authorOf,
  flattened,
  isActive,
  permissionsOf,
  type Author,
  type FlatRecord,
  type PostOrComment,
} from '@/services/members/authors';
import { isBlocked } from '@/services/members/isBlocked';
import type { KebabMenuItem } from '@/services/members/postMenu';
import { member } from '@/services/session/appStore';
import { showActionSheet } from '../menus/bottomSheet';

const { GROUPS, MP_ACTIONS } = analyticsEvents;

interface Place {
  /** The group that it is in. */
  feedId?: string;
  viewProfile: (memberId: string) => unknown;
  /** Where there is something to write in. */
  mention?: (author: Author) => void;
}

function copyAddress(feedId: string | undefined, item: FlatRecord): void {
  const link = `${QVConfig.get('deeplinkPrefix')}groups/${feedId ?? item.feedId}/${item.foreign_id ?? item.id}`;
  void setStringAsync(link);
  showDialog('', `${link}\n\nhas been copied to the clipboard.`, [{ text: strings.labels.ok }]);
}

/** Offers what can be done about the author of a post or comment in a group. */
export function openAuthorSheet(
  record: PostOrComment,
  { feedId, viewProfile, mention }: Place,
): void {
  const author = authorOf(record);
  if (!isActive(author) || isBlocked(author.id)) return;
  const isOwn = author.id === member().oauthId;
  const isVisible = isOwn || permissionsOf(record)?.canOthersViewProfile !== false;
  const entry = (label: string, Action: string, act: () => unknown): KebabMenuItem => ({
    label,
    action() {
      QVAnalytics.event(GROUPS.PROFILE_TAPPED, { Action });
      void act();
    },
  });
  const view = entry(strings.groups.viewProfile, MP_ACTIONS.VIEW_PROFILE, () =>
    viewProfile(author.id),
  );
  const copy = {
    label: strings.devMode.showDeepLinkToMessage,
    action: () => copyAddress(feedId, flattened(record)),
  };
  const entries = [
    ...(isVisible ? [view] : []),
    ...(mention && !isOwn
      ? [entry(`@${author.data?.name}`, MP_ACTIONS.MENTION, () => mention(author))]
      : []),
    ...(QVConfig.get('devMode') ? [copy] : []),
  ];
  if (entries.length > 0) showActionSheet(entries);
}

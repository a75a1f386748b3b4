/*
 * Decides what the match carousel shows and which texts surround the current page. getCards puts
 * at most one reason card ahead of the matches and, if there are none, may add a waiting card. The
 * page that is current then goes to getCardTexts, which picks the title, days left and button
 * label from its type. The functions here depend only on their arguments and keep no state.
 */
import { isUserDataIncomplete } from '@/lib/moreInfoProgress';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import type { MatchedMember, UserState } from '@/store';

/** The reason why the member gets no new match. */
export type NoMatchReason =
  | 'CARD_TYPE_UNVERIFIED_USER'
  | 'CARD_TYPE_INCOMPLETE_PROFILE'
  | 'CARD_TYPE_DAILY_MATCH_PAUSED'
  | 'CARD_TYPE_DAILY_MATCH_OFF'
  | 'CARD_TYPE_WAIT_FOR_MATCHES';

/** One page of the carousel. The latest match has `userIndex` 0. */
export type MatchCarouselCard =
  | { type: NoMatchReason }
  | { type: 'CARD_TYPE_USER'; user: MatchedMember; userIndex: number };

export interface MatchingState {
  user: UserState;
  /**
   * Without this match, the earlier ones are left out as well.
   */
  todaysMatchUser?: MatchedMember | null;
  /** Earlier matches. */
  users: readonly MatchedMember[];
  osPushPermissions: boolean;
  dailyMatchOff: boolean;
  /** Whether the account was created less than a day ago. */
  isNew: boolean;
}

const { community, profile } = strings;

export const isUnverified = ({ permissions }: Pick<UserState, 'permissions'>): boolean =>
  permissions.roleName === constants.ROLE_NAME_UNVERIFIED_USER;

/**
 * Returns the first reason that applies, so the order is the priority: an unverified member with
 * an incomplete profile is asked only to verify.
 */
function getNoMatchReason(matching: MatchingState): NoMatchReason | undefined {
  const { user, osPushPermissions, dailyMatchOff, isNew } = matching;
  if (isUnverified(user)) return 'CARD_TYPE_UNVERIFIED_USER';
  if (isUserDataIncomplete(user)) return 'CARD_TYPE_INCOMPLETE_PROFILE';
  // Returns in both cases, so without push permission neither a pause nor dailyMatchOff is looked
  // at. A new account gets no reason card here.
  if (!osPushPermissions) return isNew ? undefined : 'CARD_TYPE_DAILY_MATCH_OFF';
  if (user.matchPaused) return 'CARD_TYPE_DAILY_MATCH_PAUSED';
  return dailyMatchOff ? 'CARD_TYPE_DAILY_MATCH_OFF' : undefined;
}

/**
 * Puts today's match first, which is what gives it userIndex 0. Earlier matches need at least one
 * day left and a different oauthId, so that nobody appears twice.
 */
function getMatches({ todaysMatchUser, users }: MatchingState): MatchedMember[] {
  if (!todaysMatchUser) return [];
  const earlier = users.filter(
    ({ matchDaysRemaining, oauthId }) =>
      matchDaysRemaining > 0 && oauthId !== todaysMatchUser.oauthId,
  );
  return [todaysMatchUser, ...earlier];
}

/** Returns the carousel's pages: first the reason why there is no new match, if any, then the matches. */
export function getCards(matching: MatchingState): MatchCarouselCard[] {
  const reason = getNoMatchReason(matching);
  const matches = getMatches(matching);
  const cards: MatchCarouselCard[] = reason ? [{ type: reason }] : [];
  if (matches.length > 0) {
    return cards.concat(
      matches.map((user, userIndex) => ({ type: 'CARD_TYPE_USER', user, userIndex })),
    );
  }
  // The waiting card can follow a reason card: with push permission missing on an older account
  // and matching still on, the result is the "off" card and then this one. If matching is off or
  // paused it isn't added, so the result may be empty for a new account without push permission.
  const isWaiting = !matching.dailyMatchOff && !matching.user.matchPaused;
  return isWaiting ? [...cards, { type: 'CARD_TYPE_WAIT_FOR_MATCHES' }] : cards;
}

/** Keeps the line height when there is no text. */
const BLANK = ' ';

/**
 * The Record type makes the compiler demand a label for each new reason.
 */
const buttonLabels: Record<NoMatchReason, string> = {
  CARD_TYPE_UNVERIFIED_USER: profile.verifyYourAccount,
  CARD_TYPE_INCOMPLETE_PROFILE: profile.editYourProfile,
  CARD_TYPE_DAILY_MATCH_PAUSED: community.enableMatching,
  CARD_TYPE_DAILY_MATCH_OFF: community.enableMatching,
  CARD_TYPE_WAIT_FOR_MATCHES: BLANK,
};

/** Returns the texts above and below the current card. */
export function getCardTexts(card: MatchCarouselCard | undefined, osPushPermissions: boolean) {
  if (card?.type !== 'CARD_TYPE_USER') {
    // The same card stands for two causes, so the button depends on the permission: if it is
    // missing, it offers to enable notifications, otherwise to enable matching.
    const needsPushPermission = card?.type === 'CARD_TYPE_DAILY_MATCH_OFF' && !osPushPermissions;
    const button = card ? buttonLabels[card.type] : BLANK;
    return {
      title: BLANK,
      daysLeft: '',
      button: needsPushPermission ? community.enableNotifications : button,
    };
  }
  const { matchDaysRemaining } = card.user;
  // The latest match shows no days left, whatever its value. An earlier one with 3 days gives "3
  // days left".
  const isLatest = card.userIndex === 0;
  return {
    title: isLatest ? community.latestMatch : community.recommendedMatches,
    daysLeft:
      isLatest || matchDaysRemaining <= 0 ? '' : `${matchDaysRemaining} ${profile.daysLeft}`,
    button: community.seeFullProfile,
  };
}

/*
 * Renders the header above the conversations from the user state and reports taps through
 * callbacks, without changing state itself. Flags derived at the top choose the blocks:
 * verification or the daily match switch, then a prompt to complete the profile, a status text and
 * the current matches. An incomplete profile hides both the status text and the matches.
 */
import { View } from 'react-native';
import { SimpleButton } from '@/components/buttons/SimpleButton';
import { Toggle } from '@/components/forms/choices/Toggle';
import { MatchesCarousel } from '@/components/members/MatchesCarousel';
import { QVText } from '@/components/QVText';
import { CommunityGuidelines } from '@/components/text/CommunityGuidelines';
import type { ProfileScreenEntry } from '@/config/profileConfig';

import { matchDaysRemaining } from '@/lib/memberRecords';
import { isUserDataIncomplete, missingQuestions } from '@/lib/moreInfoProgress';
import { push } from '@/platform/push';
import { constants } from '@/resources/constants';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import type { MatchedMember, UserState } from '@/store';

export interface MatchingHeaderProps {
  user: UserState;
  /**
   * Only selects the wording for unverified members.
   */
  hasConversations: boolean;
  onPressLearnMore: (url: string) => void;
  /**
   * Receives the requested state. What the switch is told to show is derived from `user`, so it
   * follows once `user` has changed.
   */
  onMatchTogglePress: (on: boolean) => void;
  onPressVerify: () => void;
  /** Called with the questions that aren't answered yet. */
  onPressCompleteProfile: (screens: ProfileScreenEntry[]) => void;
  onPressMatch: (match: MatchedMember) => void;
}

const { messages, emptyState, profile } = strings;

/** Header of the messages tab: the daily match switch, what is missing for matches, and the current matches. */
export function MatchingHeader({
  user,
  hasConversations,
  onPressLearnMore,
  onMatchTogglePress,
  onPressVerify,
  onPressCompleteProfile,
  onPressMatch,
}: MatchingHeaderProps) {
  const styles = useStyles();
  const { $switchOff } = useStyleVariables();
  const { permissions, settings, matchPaused } = user;
  const isUnverified = permissions.roleName === constants.ROLE_NAME_UNVERIFIED_USER;
  // Applies to unverified members too: they don't get the prompt to complete the profile, but the
  // status text and the matches are still hidden.
  const isIncomplete = isUserDataIncomplete(user);
  // Where push isn't supported, the permission never counts as missing, so it can't disable the
  // switch there.
  const isPermissionMissing = push.isSupported && !settings.osPushPermissions;
  const isUnavailable = isPermissionMissing || isIncomplete;
  // The switch can be off although `dailyMatch` is true. If `matchPaused` is also true, it is off
  // but can still be pressed; if the permission is missing, it is off and disabled.
  const isOn = !isUnavailable && !matchPaused && settings.dailyMatch;
  // The permission comes first, because the switch can't be turned on without it. If it is
  // missing, this text appears even when there are matches below.
  const offText = isPermissionMissing ? emptyState.osPushPermissionsEnableText : messages.turnOn;
  // Keeps matches with time left: a result of 1 stays, 0 is dropped. This is computed while
  // rendering, so an expired match disappears at the next render, not at the moment it expires.
  const matches = user.matchHistory.filter(({ matchDate }) => matchDaysRemaining(matchDate) > 0);

  return (
    <View style={styles.header}>
      <CommunityGuidelines onPressLearnMore={onPressLearnMore} />
      {isUnverified ? (
        <View style={styles.block}>
          <QVText role="heading" style={styles.label}>
            {messages.messagesTitle}
          </QVText>
          <QVText style={styles.text}>
            {hasConversations ? messages.unverifiedText : messages.unverifiedEmptyText}
          </QVText>
          <SimpleButton
            {...qvTestID(testIds.MESSAGES_VERIFY_PROFILE_BUTTON)}
            text={profile.verifyMyAccount}
            onPress={onPressVerify}
            style={styles.button}
          />
        </View>
      ) : (
        <View style={styles.switch}>
          <QVText role="heading" style={styles.label}>
            {messages.matchListHeader}
          </QVText>
          <Toggle
            label={messages.matchListHeader}
            on={isOn}
            disabled={isUnavailable}
            offColor={$switchOff}
            onChange={onMatchTogglePress}
          />
        </View>
      )}
      {!isUnverified && isIncomplete && (
        <View style={styles.block}>
          <QVText style={styles.text}>{messages.incompleteProfile}</QVText>
          <SimpleButton
            {...qvTestID(testIds.MESSAGES_COMPLETE_PROFILE_BUTTON)}
            text={messages.completeProfile}
            onPress={() => onPressCompleteProfile(missingQuestions(user))}
            style={styles.button}
          />
        </View>
      )}
      {!isIncomplete && (isPermissionMissing || matches.length === 0) && (
        <QVText style={[styles.text, styles.none]}>
          {isOn ? `${emptyState.noMatchCardTitle} ${emptyState.noMatchCardText}` : offText}
        </QVText>
      )}
      {!isIncomplete && matches.length > 0 && (
        <View style={styles.matches}>
          <MatchesCarousel matches={matches} onPressMatch={onPressMatch} />
        </View>
      )}
    </View>
  );
}

/**
 * `text` has no padding of its own. Inside a block it relies on the block's padding; the status
 * text stands alone, so `none` adds the same values.
 */
const useStyles = createStyles({
  header: { borderBottomWidth: 1, borderColor: '$separator', backgroundColor: '$white' },
  switch: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    minHeight: 52,
    paddingHorizontal: 16,
  },
  block: { gap: 4, paddingHorizontal: 16, paddingBottom: 16 },
  label: { flexShrink: 1, fontFamily: '$fontPrimaryMedium', fontSize: 18, lineHeight: 24 },
  text: { fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
  none: { paddingHorizontal: 16, paddingBottom: 16 },
  button: { marginTop: 8, marginBottom: 0, borderRadius: 22 },
  matches: { paddingTop: 4, paddingBottom: 16 },
});

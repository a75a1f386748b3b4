/*
 * Renders a member as a row with two press targets: the larger part opens the profile, and the
 * button at the end says hello. Small helpers turn the member's data into the button's icon and
 * label and into text lines, where an empty string means that a line is left out. The role of the
 * signed-in member is checked first, since for an unverified one both targets open the profile.
 */
import { Pressable, View } from 'react-native';
import { AvatarImage } from '@/components/images/AvatarImage';
import { QVText } from '@/components/QVText';
import { dateStringToDateObject, getAgeFromDate } from '@/lib/dates';
import type { MemberProfile } from '@/lib/memberRecords';
import { Image } from '@/platform/Image';
import { constants } from '@/resources/constants';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { useHasLittleTextSpace } from '@/resources/device';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import type { UserState } from '@/store';

type Props = {
  user?: MemberProfile;
  /** The signed-in member. */
  loggedInUser: Pick<UserState, 'permissions'>;
  /** Identifies the list in analytics. */
  componentId: string;
  /**
   * The row passes true for isFromList and its componentId as the source.
   */
  openUserProfile?: (member: MemberProfile, isFromList: boolean, source: string) => void;
  onPressHello?: (member: MemberProfile, source: string) => void;
};

const { profile } = images;
const texts = strings.profile;

/** Returns the icon and label of the chat button, depending on the match requests between the two members. */
function getChatButton(member: MemberProfile): [icon: number, label: string] {
  // The order decides which state wins. A received request comes before a sent one, and both come
  // before an existing match, so a member with matchRequestReceived and isMatch set still shows
  // the incoming request. The last two cases share a label and differ only in the icon.
  if (member.matchRequestReceived) return [profile.messageIndicator, texts.wantsToConnect];
  if (member.matchRequestSent) return [profile.clock, texts.requestSent];
  if (member.isMatch) return [profile.conversationBubble, texts.sayHello];
  return [profile.conversationBubblePlus, texts.sayHello];
}

/**
 * Joins the parts that are present. Age 45 with the visible location Leeds gives "45  |  Leeds";
 * if showLocation is off, just "45". A missing birth date counts as age 0, which is dropped, so
 * the result can be an empty string.
 */
function formatAgeAndLocation({ birthDate, settings, location }: MemberProfile): string {
  const age = birthDate ? getAgeFromDate(dateStringToDateObject(birthDate)) : 0;
  const visibleLocation = settings.showLocation ? location : '';
  return [age > 0 ? String(age) : '', visibleLocation].filter(Boolean).join('  |  ');
}

/**
 * The disease type takes precedence; the severity is used only when there is no type. With
 * neither, the result is empty and the row shows no such line.
 */
function formatCondition({ diseaseType, severity }: MemberProfile): string {
  return diseaseType || (severity ? `${texts.severityPrefix} ${severity}` : '');
}

/** A row in a list of members. */
export function ProfileListItem({
  user,
  loggedInUser,
  componentId,
  openUserProfile,
  onPressHello,
}: Props) {
  const styles = useStyles();
  const { $primary } = useStyleVariables();
  // Undefined lifts the limit, so texts wrap instead of being cut off after one line when space
  // for text is scarce.
  const lineLimit = useHasLittleTextSpace() ? undefined : 1;
  // Must stay below the hooks above: React needs the same hooks to run on each render, even if the
  // user is missing in one and present in the next.
  if (!user) return null;
  // Takes precedence over the match requests, so an unverified member sees the same icon and label
  // in each row.
  const isUnverified = loggedInUser.permissions.roleName === constants.ROLE_NAME_UNVERIFIED_USER;
  const [icon, label] = isUnverified
    ? [profile.conversationBubble, texts.verifyAccountToSayHello]
    : getChatButton(user);
  // Shared by the row and, for unverified members, the chat button, so both report the same
  // source.
  const open = () => openUserProfile?.(user, true, componentId);
  const lines = [
    formatAgeAndLocation(user),
    formatCondition(user),
    user.yearDiagnosed ? `${texts.diagnosedIn} ${user.yearDiagnosed}` : '',
  ].filter(Boolean);
  // The two press targets are siblings, not nested, so that a press on the chat button doesn't
  // also open the profile and each has its own pressed background.
  return (
    <View style={styles.card}>
      <Pressable
        role="button"
        onPress={open}
        style={({ pressed }) => [styles.member, pressed && styles.pressed]}
      >
        <AvatarImage source={user.photos[0]} style={styles.picture} />
        <View style={styles.texts}>
          <View style={styles.heading}>
            <QVText numberOfLines={lineLimit} style={styles.name}>
              {user.displayName}
            </QVText>
            {user.isOnline && (
              <View role="img" aria-label={strings.community.onlineNow} style={styles.online} />
            )}
          </View>
          {lines.map((line) => (
            <QVText key={line} numberOfLines={lineLimit} style={styles.line}>
              {line}
            </QVText>
          ))}
        </View>
      </Pressable>
      <Pressable
        role="button"
        aria-label={label}
        // Unverified members can't say hello. The profile has a button to verify their account.
        onPress={isUnverified ? open : () => onPressHello?.(user, componentId)}
        style={({ pressed }) => [styles.chatButton, pressed && styles.pressed]}
      >
        <Image source={icon} tintColor={$primary} contentFit="contain" style={styles.icon} />
      </Pressable>
    </View>
  );
}

/**
 * The member part takes the width that the 64 wide chat button leaves, and stretching makes that
 * button as tall as the row. The name may shrink, so a long one gives way to the online dot
 * instead of pushing it out.
 */
const useStyles = createStyles({
  card: {
    flexDirection: 'row',
    alignItems: 'stretch',
    borderBottomWidth: 1,
    borderColor: '$separator',
    backgroundColor: '$white',
  },
  member: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 94,
    paddingVertical: 12,
    paddingLeft: 16,
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  picture: { width: 70, height: 70 },
  texts: { flex: 1 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flexShrink: 1, fontFamily: '$fontPrimaryMedium', fontSize: 16, lineHeight: 22 },
  online: { width: 8, height: 8, borderRadius: 4, backgroundColor: '$profileOnlineNow' },
  line: { fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
  chatButton: { width: 64, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 32, height: 25 },
});

/*
 * Shows a chat's title text with the role badge beside it, centred in a row, and limits the text
 * to 30% of the screen width if the role has a visible badge, which is 117 on a screen of 390.
 */
import { View } from 'react-native';
import type { MemberProfile } from '@/lib/memberRecords';
import { createStyles } from '@/resources/createStyles';
import { screenWidth } from '@/resources/device';
import { HeaderTitle } from '../header/HeaderTitle';
import { MemberRoleBadge } from '../images/MemberRoleBadge';

type Props = {
  text: string;
  user?: Partial<Pick<MemberProfile, 'permissions'>> | null;
};

/** Title of a chat: the other member's name and role. */
export function ChatHeaderTitle({ text, user }: Props) {
  const styles = useStyles();
  // Undefined if the user is null or has no permissions. The name then gets no width limit.
  const role = user?.permissions?.role;
  return (
    <View style={styles.row}>
      <View style={[styles.name, role?.showBadge && { maxWidth: screenWidth * 0.3 }]}>
        <HeaderTitle>{text}</HeaderTitle>
      </View>
      <MemberRoleBadge role={role} style={styles.badge} />
    </View>
  );
}

const useStyles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  name: { flexShrink: 1 },
  badge: { alignSelf: 'center' },
});

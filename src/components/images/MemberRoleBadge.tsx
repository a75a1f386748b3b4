/*
 * Renders a role as its own image or as a coloured pill with a title, or renders nothing. The
 * role's showBadge flag is checked first, then the title is worked out, and useImage picks the
 * form. In the image form the title becomes the alternative text.
 */
import type { PermissionRole } from 'quorvane-mendra-core';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { QVConfig } from '@/config/QVConfig';
import { renderRoleLabel } from '@/lib/commonUtils';
import { createStyles } from '@/resources/createStyles';
import { isIOS, useLimitedFontScale } from '@/resources/device';
import { QVText } from '../QVText';
import { QVCachedImage } from './QVCachedImage';

/** Missing fields are null in feed records. */
type Role = { [Key in keyof PermissionRole]?: PermissionRole[Key] | null };

type Props = {
  role?: Role | null;
  /** Shows the role's own badge image instead of its title. */
  useImage?: boolean;
  /** Style of the title badge. */
  style?: StyleProp<ViewStyle>;
};

/** Badge next to a member's name that shows the member's role. */
export function MemberRoleBadge({ role, useImage = false, style }: Props) {
  const styles = useStyles();
  // Read before the early return, because hooks must run in the same order on each render.
  const fontScale = useLimitedFontScale(1.5);
  if (!role?.showBadge) return null;

  // An empty title also falls back to the label of the code, so 'ambassador' without a title shows
  // "Ambassador".
  const title = role.title || renderRoleLabel(role.code, QVConfig.get('appName'));
  if (useImage) {
    // The image grows with the font like the text beside it: a width of 20 at a scale of 1.5
    // becomes 30. A size that is missing or 0 stays undefined.
    const { badgeImageUrl, imageWidth, imageHeight } = role;
    return (
      <QVCachedImage
        source={{ uri: badgeImageUrl ?? undefined }}
        alt={title ?? undefined}
        contentFit="contain"
        style={{
          width: imageWidth ? imageWidth * fontScale : undefined,
          height: imageHeight ? imageHeight * fontScale : undefined,
        }}
      />
    );
  }
  // The image form doesn't need a title, so this check comes after it.
  if (!title) return null;
  return (
    <View style={[styles.pill, role.hexColor ? { backgroundColor: role.hexColor } : null, style]}>
      <QVText style={styles.title}>{title}</QVText>
    </View>
  );
}

const useStyles = createStyles({
  pill: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingTop: 3,
    paddingHorizontal: 6,
    paddingBottom: isIOS ? 1 : 3,
    borderRadius: 8,
    backgroundColor: '$primary',
  },
  title: { fontFamily: '$fontTitle', fontSize: 11, lineHeight: 11, color: '$roleBadgeText' },
});

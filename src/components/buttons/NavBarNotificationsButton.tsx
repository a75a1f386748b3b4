/*
 * Combines the header's icon button with a badge that is laid over it while there are unread
 * notifications. The count comes from the store, so the badge and the accessible name change
 * together when it does.
 */
import { View } from 'react-native';
import { kFormatter } from '@/lib/texts';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useAppSelector } from '@/store';
import { QVText } from '../QVText';
import { useButtonStyles } from './buttonStyles';
import { NavBarButton } from './NavBarButton';

/** Bell icon with the number of notifications that the member hasn't seen. */
export function NavBarNotificationsButton({ onPress }: { onPress: () => void }) {
  const styles = useButtonStyles();
  const count = useAppSelector(({ user }) => user.notificationsUnreadCount);
  const { notifications } = strings.labels;
  // The badge is hidden from screen readers because the button's name already contains the number:
  // a count of 3 adds ", 3" to the label. At 0, both the suffix and the badge are left out.
  return (
    <View>
      <NavBarButton
        {...qvTestID(testIds.NOTIFICATIONS_NAV_BUTTON)}
        aria-label={count > 0 ? `${notifications}, ${count}` : notifications}
        icon={images.icons.notifications}
        onPress={onPress}
      />
      {count > 0 && (
        <View aria-hidden style={[styles.unreadTextContainer, styles.onBell]}>
          <QVText style={styles.unreadText} maxFontSizeMultiplier={1.2}>
            {kFormatter(count)}
          </QVText>
        </View>
      )}
    </View>
  );
}

/*
 * Holds one flag that the app event sets and the tip's `onDismiss` clears, with the tip mounted
 * only in between. Mounting is what starts the tip's timers, because of `autoShow`.
 */
import { DrawerActions, useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { useAppEvent } from '@/platform/eventBus';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { QVText } from '../QVText';
import { QVTip } from './QVTip';

/** Hint below a tab's header that points at the drawer button. Shown by the event `SHOW_HINTS_PROFILE_BUTTON`. */
export function ProfileHint() {
  const styles = useStyles();
  const navigation = useNavigation();
  const [isShown, setIsShown] = useState(false);
  // If the event comes again while the tip is mounted, the state doesn't change and the timers
  // don't restart.
  useAppEvent('SHOW_HINTS_PROFILE_BUTTON', () => setIsShown(true));
  if (!isShown) return null;
  // A tap opens the drawer but leaves the tip in place, as `onPress` replaces the default
  // dismissal. The timeout then removes it.
  return (
    <QVTip
      autoShow
      triangleDirection="upLeft"
      onPress={() => navigation.dispatch(DrawerActions.openDrawer())}
      onDismiss={() => setIsShown(false)}
      style={styles.position}
    >
      <QVText style={styles.action}>{strings.hints.tapAction}</QVText>
      {strings.hints.viewYourProfile}
    </QVTip>
  );
}

const useStyles = createStyles({
  position: { left: 7, top: 3, zIndex: 99999 },
  action: { fontFamily: '$fontTitle', fontSize: 16, color: '$white' },
});

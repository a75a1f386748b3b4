import { DrawerActions, useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { useAppEvent } from '@/platform/eventBus';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { QVText } from '../QVText';
import { QVTip } from './QVTip';

/** Points from the top of a tab at the button that leads to the own profile, when the app says so. */
export function ProfileHint() {
  const styles = useStyles();
  const navigation = useNavigation();
  const [isShown, setIsShown] = useState(false);
  useAppEvent('SHOW_HINTS_PROFILE_BUTTON', () => setIsShown(true));
  if (!isShown) return null;
  return (
    <QVTip
      autoShow
      triangleDirection="upLeft"
      onPress={() => navigation.dispatch(DrawerActions.openDrawer())}
      onDismiss={() => setIsShown(false)}
      style={styles.place}
    >
      <QVText style={styles.action}>{strings.hints.tapAction}</QVText>
      {strings.hints.viewYourProfile}
    </QVTip>
  );
}

const useStyles = createStyles({
  place: { left: 7, top: 3, zIndex: 99999 },
  action: { fontFamily: '$fontTitle', fontSize: 16, color: '$white' },
});

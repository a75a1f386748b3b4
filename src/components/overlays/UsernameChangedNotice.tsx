import { useState } from 'react';
import type { ViewProps } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { isIOS } from '@/resources/device';
import { formatString, strings } from '@/resources/strings';
import type { UserState } from '@/store';
import { AvatarImage } from '../images/AvatarImage';
import { QVText } from '../QVText';
import { NoticeModal } from './NoticeModal';

type Props = {
  isVisible: boolean;
  user: Pick<UserState, 'photos' | 'oldDisplayName' | 'displayName'>;
  /** Called when the member accepts the new name. */
  hide: () => void;
  onPressChange: () => void;
  onLayout?: ViewProps['onLayout'];
};

/** Tells members that their username was replaced, because another member had the same one. */
export function UsernameChangedNotice({ isVisible, user, hide, onPressChange, onLayout }: Props) {
  const styles = useStyles();
  const texts = strings.uniqueUsername;
  // Stored in state, because the old name is soon removed from the member's record.
  const [yourOldUsername] = useState(() =>
    formatString(texts.yourOldUsername, user.oldDisplayName),
  );
  return (
    <NoticeModal
      isVisible={isVisible}
      image={<AvatarImage source={user.photos[0]} style={styles.avatar} />}
      title={texts.noticeTitle}
      mainButton={{ text: texts.likeIt, onPress: hide }}
      secondaryButton={{ text: texts.changeIt, onPress: onPressChange }}
      onLayout={onLayout}
    >
      <QVText style={styles.line}>{texts.usernameHasBeenUpdated}</QVText>
      <QVText style={styles.line}>{yourOldUsername}</QVText>
      <QVText style={styles.line}>
        {texts.yourNewUsername}
        <QVText style={styles.newName}>{user.displayName}</QVText>
      </QVText>
    </NoticeModal>
  );
}

const useStyles = createStyles({
  avatar: { width: 68, height: 68 },
  line: { lineHeight: isIOS ? 18 : 22, textAlign: 'center', color: '$grayText' },
  newName: { fontFamily: '$fontPrimarySemiBold' },
});

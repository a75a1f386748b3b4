import { View, type ViewProps } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import type { UserState } from '@/store';
import { AvatarImage } from '../../images/AvatarImage';
import { InfoMessageModal } from '../../overlays/InfoMessageModal';
import { QVText } from '../../QVText';

type Props = {
  isVisible: boolean;
  hide: () => void;
  user: Pick<UserState, 'photos'>;
  onLayout?: ViewProps['onLayout'];
};

/** What a username may look like. */
export function UsernameRulesModal({ isVisible, hide, user, onLayout }: Props) {
  const styles = useStyles();
  return (
    <InfoMessageModal
      label={strings.signup.usernameRules}
      isVisible={isVisible}
      hide={hide}
      showCloseButton
    >
      <View onLayout={onLayout} style={styles.card}>
        <AvatarImage source={user.photos[0]} style={styles.avatar} />
        <QVText role="heading" style={styles.title}>
          {strings.signup.usernameRules}
        </QVText>
        <QVText style={styles.rules}>{strings.uniqueUsername.usernameRulesList}</QVText>
      </View>
    </InfoMessageModal>
  );
}

const useStyles = createStyles({
  card: {
    alignItems: 'center',
    paddingTop: 46,
    paddingHorizontal: 24,
    paddingBottom: 20,
    borderRadius: 14,
    backgroundColor: '$modalContent',
  },
  avatar: { width: 68, height: 68 },
  title: {
    marginTop: 18,
    fontFamily: '$fontTitle',
    fontSize: 22,
    lineHeight: 28,
    textAlign: 'center',
  },
  rules: { alignSelf: 'stretch', marginTop: 14, lineHeight: 24, color: '$grayText' },
});

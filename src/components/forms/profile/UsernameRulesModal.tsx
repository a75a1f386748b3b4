/*
 * Shows the username rules as a bulleted list on a card, below the member's avatar. The rules come
 * from one multi-line string that is split once, when the module loads. The parent controls
 * visibility through `isVisible` and `hide`.
 */
import { View, type ViewProps } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { useFirstLineOffset } from '@/resources/device';
import { strings } from '@/resources/strings';
import type { UserState } from '@/store';
import { AvatarImage } from '../../images/AvatarImage';
import { InfoMessageModal } from '../../overlays/InfoMessageModal';
import { QVText } from '../../QVText';

type Props = {
  isVisible: boolean;
  hide: () => void;
  /**
   * Only the first photo is used, as the avatar.
   */
  user: Pick<UserState, 'photos'>;
  /**
   * Receives the layout of the card, not of the whole modal.
   */
  onLayout?: ViewProps['onLayout'];
};

/**
 * Used for the text and for placing the dots, which must agree. A dot is 6 high, so (22 - 6) / 2 =
 * 8 centres it on the first line; that 8 in `firstLineOffset` has to change along with this value.
 */
const LINE_HEIGHT = 22;
/**
 * Turns a line such as "* Be kind" into "Be kind"; a line without the marker stays as it is. The
 * lines are also the React keys, so no two may be equal.
 */
const rules = strings.uniqueUsername.usernameRulesList
  .split('\n')
  .map((line) => line.replace(/^\* /, ''));

/** Modal with the rules for usernames. */
export function UsernameRulesModal({ isVisible, hide, user, onLayout }: Props) {
  const styles = useStyles();
  const firstLineOffset = { marginTop: 8 + useFirstLineOffset(LINE_HEIGHT) };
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
        <View role="list" style={styles.rules}>
          {rules.map((rule) => (
            <View key={rule} role="listitem" style={styles.rule}>
              <View style={[styles.dot, firstLineOffset]} />
              <QVText style={styles.text}>{rule}</QVText>
            </View>
          ))}
        </View>
      </View>
    </InfoMessageModal>
  );
}

/**
 * The card centres its children, which would shrink the list to its content. `alignSelf:
 * 'stretch'` gives it the full width, and `flex: 1` makes long rules wrap beside their dot.
 */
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
  rules: { alignSelf: 'stretch', gap: 8, marginTop: 16 },
  rule: { flexDirection: 'row', gap: 12 },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: '$primary' },
  text: { flex: 1, lineHeight: LINE_HEIGHT },
});

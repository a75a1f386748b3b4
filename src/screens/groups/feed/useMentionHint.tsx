import { useRef, useState } from 'react';
import { QVTip, type QVTipHandle } from '@/components/hints/QVTip';
import { QVText } from '@/components/QVText';
import { checkHintsSeen, setHintsSeen } from '@/services/hints/hints';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { member } from '@/services/session/appStore';

const { HINTS_GROUP_MENTIONS } = constants;
const { mentionHintsAction, mentionHintsText } = strings.groups;
const log = (failure: unknown) => console.warn('Hint', failure);

/** Says once to each member that authors can be pressed. */
export function useMentionHint() {
  const styles = useStyles();
  const tip = useRef<QVTipHandle>(null);
  const [isShown, setIsShown] = useState(false);

  const onDismiss = () => {
    setIsShown(false);
    setHintsSeen(HINTS_GROUP_MENTIONS, member().oauthId ?? '').catch(log);
  };
  return {
    consider: () => {
      checkHintsSeen(HINTS_GROUP_MENTIONS, member().oauthId ?? '').then(
        (wasSeen) => setIsShown(!wasSeen),
        log,
      );
    },
    dismiss: () => void tip.current?.dismiss(),
    /** Stands over the lower left corner of what it is put into, and points at what comes below. */
    hint: isShown ? (
      <QVTip ref={tip} autoShow onDismiss={onDismiss} style={styles.place}>
        <QVText style={styles.action}>{mentionHintsAction}</QVText>
        {mentionHintsText}
      </QVTip>
    ) : null,
  };
}

const useStyles = createStyles({
  place: { left: 8, top: 'auto', bottom: 0, zIndex: 99999 },
  action: { fontFamily: '$fontTitle', fontSize: 16, color: '$white' },
});

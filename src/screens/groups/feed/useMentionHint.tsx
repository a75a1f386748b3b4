/*
 * Decides whether a member still needs the hint about tapping authors, and provides the element
 * that shows it. The caller asks for the check, renders `hint` in a post and calls `dismissHint`
 * to close it. Dismissal is what gets saved, so the next check finds the hint seen.
 */
import { useRef, useState } from 'react';
import { QVTip, type QVTipHandle } from '@/components/hints/QVTip';
import { QVText } from '@/components/QVText';
import { checkHintsSeen, setHintsSeen } from '@/services/hints/hints';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { useFirstLineOffset } from '@/resources/device';
import { strings } from '@/resources/strings';
import { member } from '@/services/session/appStore';

const { HINTS_GROUP_MENTIONS } = constants;
const { mentionHintsAction, mentionHintsText } = strings.groups;
const logFailure = (failure: unknown) => console.warn('Hint', failure);

/** Hint that authors can be tapped. Each member sees it once. */
export function useMentionHint() {
  const styles = useStyles();
  // The offset counts twice: an offset of 3 gives 36 + 2 × 3 = 42.
  const top = 36 + 2 * useFirstLineOffset(20);
  const tip = useRef<QVTipHandle>(null);
  // Stays false until the check has finished, and also if it fails.
  const [isShown, setIsShown] = useState(false);

  // Hides the hint at once, without waiting for the save. A failed save is only logged.
  const onDismiss = () => {
    setIsShown(false);
    setHintsSeen(HINTS_GROUP_MENTIONS, member().oauthId ?? '').catch(logFailure);
  };
  // `dismissHint` does nothing while no tip is mounted, so it can be called on each scroll.
  return {
    showHintIfUnseen: () => {
      checkHintsSeen(HINTS_GROUP_MENTIONS, member().oauthId ?? '').then(
        (wasSeen) => setIsShown(!wasSeen),
        logFailure,
      );
    },
    dismissHint: () => void tip.current?.dismiss(),
    /** Render this inside a post. It is positioned below the author. */
    hint: isShown ? (
      <QVTip
        ref={tip}
        autoShow
        triangleDirection="upLeft"
        onDismiss={onDismiss}
        style={[styles.tip, { top }]}
      >
        <QVText style={styles.action}>{mentionHintsAction}</QVText>
        {mentionHintsText}
      </QVTip>
    ) : null,
  };
}

const useStyles = createStyles({
  tip: { left: 8, zIndex: 99999 },
  action: { fontFamily: '$fontTitle', fontSize: 16, color: '$white' },
});

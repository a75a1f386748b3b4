/*
 * Shows a confirmation page and, once confirmed, blocks the member named in the route parameters.
 * The page runs `confirm`, which waits for the service, then shows a toast with the member's name
 * and closes this route. A failure or a sign-out ends it before the toast and the closing.
 */
import { useEffect } from 'react';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { formatString, strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { closePage } from '@/services/navigation/closePage';
import { ConfirmPage } from './ConfirmPage';
import { blockMember, getMemberName } from '@/services/members/moderation';
import { useModeratedMember } from './useModeratedMember';

/** Asks for confirmation before blocking a member. */
export function BlockUserContainer({ navigation, route }: ScreenProps<'BlockUserContainer'>) {
  const { block, errors, groups, labels } = strings;
  // Missing parameters become an empty object, so `useModeratedMember` gets undefined instead of
  // the destructuring throwing.
  const { userToBlock, channelType } = route.params ?? {};
  const person = useModeratedMember(userToBlock);
  const close = () => closePage({ navigation, key: route.key });

  useEffect(() => QVErrorTracker.leaveBreadcrumb(analyticsEvents.REPORTING_A_USER_OPTIONS), []);

  const confirm = async () => {
    QVErrorTracker.leaveBreadcrumb(`blocking user ${person.id}`);
    try {
      // `blockMember` reports a sign-out by its result, not by throwing, so it is neither tracked
      // as an error nor announced as a success.
      if ((await blockMember(person, channelType)) === 'signedOut') return;
    } catch (failure) {
      QVErrorTracker.notify(failure);
      void QVAlerts.showAlert(errors.blockUser, labels.tryAgain);
      return;
    }
    QVAlerts.showToast(formatString(groups.blockUserSuccess, getMemberName(person)));
    close();
  };

  return (
    <ConfirmPage
      title={block.navTitle}
      question={formatString(block.confirm, getMemberName(person))}
      text={block.subtext}
      onConfirm={confirm}
      onCancel={close}
      confirmTestID={testIds.BLOCK_USER_CONFIRM_BTN}
      cancelTestID={testIds.BLOCK_USER_CANCEL_BTN}
    />
  );
}

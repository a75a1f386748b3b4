/*
 * Hands a confirmation page the texts and handlers for hiding a member. On confirmation the
 * service call comes first; the success toast and the closing of the route follow only if it
 * neither throws nor reports a sign-out.
 */
import { useEffect } from 'react';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { formatString, strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { closePage } from '@/services/navigation/closePage';
import { ConfirmPage } from './ConfirmPage';
import { hideMember, getMemberName } from '@/services/members/moderation';
import { useModeratedMember } from './useModeratedMember';

/** Asks for confirmation before hiding the posts of a member. */
export function HideUserContainer({ navigation, route }: ScreenProps<'HideUserContainer'>) {
  const { hide, errors } = strings;
  // The optional chaining turns missing parameters into undefined and leaves that case to the
  // hook.
  const person = useModeratedMember(route.params?.userToHide);
  const close = () => closePage({ navigation, key: route.key });

  useEffect(() => QVErrorTracker.leaveBreadcrumb(analyticsEvents.HIDE_USER_SCREEN), []);

  const confirm = async () => {
    try {
      if ((await hideMember(person, route.params?.channelType)) === 'signedOut') return;
    } catch (failure) {
      QVErrorTracker.notify(failure);
      // The page stays open after this toast, so the member can confirm again or cancel.
      QVAlerts.showToast(errors.hideUser);
      return;
    }
    QVAlerts.showToast(formatString(hide.successMessage, getMemberName(person)));
    close();
  };

  return (
    <ConfirmPage
      title={hide.navTitle}
      question={formatString(hide.confirm, getMemberName(person))}
      text={hide.subtext}
      onConfirm={confirm}
      onCancel={close}
    />
  );
}

/*
 * Sends a request for help about a member, with an optional text, and closes with a toast.
 * `confirm` runs `send` through `useExclusiveAction`. `send` first looks for the post in
 * `supportedPostIds`; if it has to make the request, it then clears the draft, adds the post to
 * that list and closes. A second visit without a new text can therefore skip the request. After a
 * failure the page and the draft stay.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import { FormButton } from '@/components/forms/FormButton';
import { FormPage } from '@/components/forms/FormPage';
import { useFormHeader } from '@/components/header/useFormHeader';
import { QVSpinner } from '@/components/overlays/QVSpinner';
import { QVText } from '@/components/QVText';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { createStyles } from '@/resources/createStyles';
import { formatString, strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { useSavedText } from '@/services/drafts/useSavedText';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { member } from '@/services/session/appStore';
import { useActions } from '@/store';
import { AdditionalInfo } from './AdditionalInfo';
import { closePage } from '@/services/navigation/closePage';
import { addToList, getMemberName, reportToTeam } from '@/services/members/moderation';
import { showNotSentAlert } from './showNotSentAlert';
import { useModeratedMember } from './useModeratedMember';
import { useExclusiveAction } from '@/components/overlays/useExclusiveAction';

/** Asks the team to help a member who may be in danger. */
export function SupportUserContainer({ navigation, route }: ScreenProps<'SupportUserContainer'>) {
  const styles = useStyles();
  const { userToSupport, channelType, ...post } = route.params ?? {};
  const { message, messageId, channelName } = post;
  const { supportUser } = useActions();
  const { isBusy, run } = useExclusiveAction();
  const { errors, labels, report, support } = strings;
  const person = useModeratedMember(userToSupport);
  // The 'support/' prefix keeps this draft apart from the one that a report about the same post
  // saves under 'report/'.
  const { text, setText, clear } = useSavedText(`support/${messageId ?? person.id}`);
  const close = () => closePage({ navigation, key: route.key });

  useEffect(() => QVErrorTracker.leaveBreadcrumb(analyticsEvents.SUPPORT_USER_SCREEN), []);

  // Shared by both successful ends of `send`, with and without a request.
  const showThanksAndClose = () => {
    QVAlerts.showToast(support.successMessage);
    close();
  };

  const send = async () => {
    // Read before the request, so that `oauthId` in a later error report is that of the member who
    // sent it.
    const { oauthId, supportedPostIds } = member();
    // The team already knows about this post, but not about a new text.
    if (!text && messageId && supportedPostIds.includes(messageId)) {
      // Reached with an empty text and, say, 'p7' in the list. A typed text or a missing
      // `messageId` leads on to the request.
      showThanksAndClose();
      return;
    }
    const tellUsMore = text || null;
    try {
      const request = () =>
        supportUser({
          userId: person.id ?? '',
          postContent: message,
          postId: messageId,
          from: channelType,
          channelName,
          tellUsMore,
        });
      // There is no reason code or block choice here, so the text alone stands where the report
      // page passes its joined content.
      const result = await reportToTeam('supportedPostIds', messageId, request, text);
      // Leaves before `clear`, so this page doesn't discard the draft on a sign-out.
      if (result === 'signedOut') return;
    } catch (failure) {
      QVErrorTracker.notify(failure, {
        params: {
          userId: oauthId ?? '',
          supportedUserId: person.id ?? '',
          ...post,
          channelType,
          tellUsMore,
          supportReportee: true,
        },
      });
      const titleWithName = formatString(labels.findSupport, getMemberName(person));
      // The title with the name is for a member who has left the page by the time the alert opens,
      // which is why `isFocused` goes in uncalled.
      showNotSentAlert(errors.messageSend, titleWithName, navigation.isFocused);
      return;
    }
    clear();
    QVErrorTracker.leaveBreadcrumb(analyticsEvents.SUPPORTED_A_USER);
    addToList('supportedPostIds', messageId);
    showThanksAndClose();
  };
  const confirm = () => void run(send);

  useFormHeader({ title: report.navTitle, buttonText: labels.confirm, onPressButton: confirm });

  return (
    <>
      <FormPage
        heading={support.header}
        buttons={
          <>
            <FormButton text={labels.confirm} onPress={confirm} />
            <FormButton isSecondary text={labels.cancel} onPress={close} />
          </>
        }
      >
        <QVText style={[styles.text, styles.offer]}>{support.offer}</QVText>
        <QVText style={styles.text}>{formatString(support.action, getMemberName(person))}</QVText>
        <View style={styles.separator} />
        <QVText style={styles.text}>{formatString(support.followUp, getMemberName(person))}</QVText>
        <AdditionalInfo value={text} onChangeText={setText} />
      </FormPage>
      <QVSpinner visible={isBusy} />
    </>
  );
}

/**
 * `offer` is laid over `text`, so the first paragraph keeps the line height of 22.
 */
const useStyles = createStyles({
  text: { lineHeight: 22 },
  offer: { marginBottom: 12, fontFamily: '$fontPrimaryMedium' },
  separator: { height: 1, marginVertical: 20, backgroundColor: '$listsBorderColor' },
});

/*
 * Collects the text for a report whose reason is already in the route parameters, sends it, and
 * then rebuilds the navigation stack. The text lives in a saved draft, and `isComplete` decides
 * from it whether sending is allowed. `send` runs through `useExclusiveAction` in a fixed order:
 * the request, then clearing the draft and recording the report, then the block if one was asked
 * for, then `closeReport`. A failure or a sign-out leaves before these later steps, so the draft
 * is not cleared.
 */
import { CommonActions } from '@react-navigation/native';
import { FormButton } from '@/components/forms/FormButton';
import { FormPage } from '@/components/forms/FormPage';
import { useFormHeader } from '@/components/header/useFormHeader';
import { QVSpinner } from '@/components/overlays/QVSpinner';
import { CommunityGuidelines } from '@/components/text/CommunityGuidelines';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { formatString, strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { useSavedText } from '@/services/drafts/useSavedText';
import type { ModerationRouteParams } from '@/services/navigation/routeParams';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { member } from '@/services/session/appStore';
import { useActions } from '@/store';
import { AdditionalInfo } from './AdditionalInfo';
import { closePage } from '@/services/navigation/closePage';
import { addToList, applyBlock, getMemberName, reportToTeam } from '@/services/members/moderation';
import { showNotSentAlert } from './showNotSentAlert';
import { useModeratedMember } from './useModeratedMember';
import { useExclusiveAction } from '@/components/overlays/useExclusiveAction';

/** Asks for details about a report, and sends it. */
export function ReportDetailContainer({ navigation, route }: ScreenProps<'ReportDetailContainer'>) {
  // `post` gathers the parameters not named here, so that the error report below can spread them
  // as a group.
  const { userToReport, reportCode = '', channelType, shouldBlock, ...post } = route.params ?? {};
  const { message, messageId, channelName } = post;
  const styles = useStyles();
  const { reportUser } = useActions();
  const { isBusy, run } = useExclusiveAction();
  const { block, errors, groups, labels, messages, report } = strings;
  const person = useModeratedMember(userToReport);
  // Each post has its own draft: message 'p7' gives the key 'report/p7', and without a message the
  // person's id takes its place.
  const { text, setText, clear } = useSavedText(`report/${messageId ?? person.id}`);
  const isRequired = reportCode.includes('-other'); // the reason "Other" needs an explanation
  const isComplete = !isRequired || text !== '';

  /**
   * Replaces the report's pages with the options to hide or block the member, so that Back leads to the post. If the report has
   * blocked the member, or the signed-in member has opened another page meanwhile, only removes the report's pages.
   */
  const closeReport = () =>
    navigation.dispatch(({ routes, ...state }) => {
      // Comparing `messageId` as well as the name keeps the pages of a report about another post
      // in the stack.
      const isReportPage = ({ name, params }: (typeof routes)[number]) =>
        /^Report(User|Detail)Container$/.test(name) &&
        (params as ModerationRouteParams | undefined)?.messageId === messageId;
      const otherPages = routes.filter((page) => !isReportPage(page));
      // Has to look at the original `routes`, since `otherPages` no longer holds the report's
      // pages. The last route is the one in front.
      const isReportInFront = routes.slice(-1).some(isReportPage);
      const params = { userToReport, channelType };
      const hasOptions = isReportInFront && !shouldBlock;
      const nextPages = hasOptions ? [{ name: 'UserModerationContainer' as const, params }] : [];
      // With a post page and the two report pages in the stack and no block, the result is the
      // post page and the options, with index 1. If a profile page was opened on top, the result
      // is the post page and the profile, also with index 1, and the options are left out.
      const pages = [...otherPages, ...nextPages];
      return CommonActions.reset({ ...state, index: pages.length - 1, routes: pages });
    });

  const send = async () => {
    // The request and the error report get null for an empty text, while `content` below keeps the
    // empty string.
    const tellUsMore = text || null;
    try {
      const request = () =>
        reportUser({
          userId: person.id ?? '',
          postContent: message,
          postId: messageId,
          from: channelType,
          reasonCode: reportCode,
          channelName,
          tellUsMore,
          blockUser: shouldBlock,
        });
      // `join` puts commas between the parts and turns undefined into nothing: the code 'a-other',
      // a block and the text 'Hi' give 'a-other,true,Hi'.
      const content = [reportCode, shouldBlock, text].join();
      const result = await reportToTeam('reportedPostIds', messageId, request, content);
      if (result === 'signedOut') return;
    } catch (failure) {
      QVErrorTracker.notify(failure, {
        params: {
          userId: member().oauthId ?? '',
          reporterUserId: person.id ?? '', // the reported member, despite its name
          ...post,
          channelType,
          reportCode,
          tellUsMore,
        },
      });
      // Passes the function `isFocused` and not its result, because the alert opens later and must
      // go by where the member is at that time.
      showNotSentAlert(
        errors.reportUser,
        `${report.navTitle} @${getMemberName(person)}`,
        navigation.isFocused,
      );
      return;
    }
    clear();
    QVErrorTracker.leaveBreadcrumb(analyticsEvents.REPORTED_A_USER);
    addToList('reportedPostIds', messageId);
    if (shouldBlock) {
      // The request already carried `blockUser`, so the block is applied here without a call to
      // `blockMember`.
      applyBlock(person.id ?? '');
      QVAlerts.showToast(formatString(groups.blockUserSuccess, getMemberName(person)));
    }
    closeReport();
  };
  // Both send buttons come here, so an incomplete report isn't sent, whatever state the button
  // shows.
  const onPressSend = () => {
    if (isComplete) void run(send);
  };

  useFormHeader({
    title: report.navTitle,
    buttonText: labels.send,
    isButtonDisabled: !isComplete,
    onPressButton: onPressSend,
  });

  return (
    <>
      <FormPage
        heading={report.tellUsMore}
        intro={[report.tellUsMoreSubtitle, shouldBlock && block.subtext]
          .filter(Boolean)
          .join('\n\n')}
        buttons={
          <>
            <FormButton
              text={labels.sendReport}
              isComplete={isComplete}
              onPress={onPressSend}
              {...qvTestID(testIds.REPORT_SEND)}
            />
            <FormButton
              isSecondary
              text={labels.cancel}
              // Closes the page with the reasons as well.
              onPress={() => closePage({ navigation, key: route.key }, 1)}
              {...qvTestID(testIds.CTA_CANCEL_BUTTON)}
            />
          </>
        }
      >
        <CommunityGuidelines
          linkOnly
          style={styles.guidelines}
          onPressLearnMore={(url) =>
            navigation.navigate('WebBrowser', { url, title: messages.guidelines })
          }
          {...qvTestID(testIds.REPORT_COMMUNITY_GUIDELINES_LINK)}
        />
        <AdditionalInfo isRequired={isRequired} value={text} onChangeText={setText} />
      </FormPage>
      <QVSpinner visible={isBusy} />
    </>
  );
}

// Compensates for the margin of `CommunityGuidelines`.
const useStyles = createStyles({ guidelines: { marginTop: -24 } });

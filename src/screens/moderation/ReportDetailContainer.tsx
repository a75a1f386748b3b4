import { CommonActions } from '@react-navigation/native';
import { FormButton } from '@/components/forms/FormButton';
import { FormPage } from '@/components/forms/FormPage';
import { useFormHeader } from '@/components/header/useFormHeader';
import { QVSpinner } from '@/components/overlays/QVSpinner';
import { CommunityGuidelines } from '@/components/text/CommunityGuidelines';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { useKeptText } from '@/services/drafts/useKeptText';
import type { ModerationRouteParams } from '@/services/navigation/routeParams';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { member } from '@/services/session/appStore';
import { useActions } from '@/store';
import { AdditionalInfo } from './AdditionalInfo';
import { closePage } from '@/services/navigation/closePage';
import { addToList, nameOf, reportToTeam } from '@/services/members/memberSteps';
import { sayNotSent } from './sayNotSent';
import { useMemberOf } from './useMemberOf';
import { useOneAtATime } from '@/components/overlays/useOneAtATime';

/** Takes what the member has to say about a report, and sends it. */
export function ReportDetailContainer({ navigation, route }: ScreenProps<'ReportDetailContainer'>) {
  const { userToReport, reportCode = '', channelType, ...post } = route.params ?? {};
  const { message, messageId, channelName } = post;
  const styles = useStyles();
  const { reportUser } = useActions();
  const { isBusy, run } = useOneAtATime();
  const { errors, labels, messages, report } = strings;
  const person = useMemberOf(userToReport);
  const { text, setText, forget } = useKeptText(`report/${messageId ?? person.id}`);
  const isRequired = reportCode.includes('-other');
  const isComplete = !isRequired || text !== '';

  /**
   * What can be done next takes the place of the report's own pages: from there the way back is to the post. Whoever has
   * gone on to something else meanwhile stays there.
   */
  const showChoices = () =>
    navigation.dispatch(({ routes, ...state }) => {
      const isOfReport = ({ name, params }: (typeof routes)[number]) =>
        /^Report(User|Detail)Container$/.test(name) &&
        (params as ModerationRouteParams | undefined)?.messageId === messageId;
      const others = routes.filter((page) => !isOfReport(page));
      const isInFront = routes.slice(-1).some(isOfReport);
      const params = { userToReport, channelType };
      const next = isInFront ? [{ name: 'UserModerationContainer' as const, params }] : [];
      const pages = [...others, ...next];
      return CommonActions.reset({ ...state, index: pages.length - 1, routes: pages });
    });

  const send = async () => {
    const tellUsMore = text || null;
    try {
      const result = await reportToTeam('reportedPostIds', messageId, () =>
        reportUser({
          userId: person.id ?? '',
          postContent: message,
          postId: messageId,
          from: channelType,
          reasonCode: reportCode,
          channelName,
          tellUsMore,
        }),
      );
      if (result === 'signedOut') return;
    } catch (failure) {
      QVErrorTracker.notify(failure, {
        params: {
          userId: member().oauthId ?? '',
          reporterUserId: person.id ?? '',
          ...post,
          channelType,
          reportCode,
          tellUsMore,
        },
      });
      sayNotSent(errors.reportUser, `${report.navTitle} @${nameOf(person)}`, navigation.isFocused);
      return;
    }
    forget();
    QVErrorTracker.leaveBreadcrumb(analyticsEvents.REPORTED_A_USER);
    addToList('reportedPostIds', messageId);
    showChoices();
  };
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
        intro={report.tellUsMoreSubtitle}
        buttons={
          <>
            <FormButton
              text={labels.sendReport}
              isComplete={isComplete}
              onPress={onPressSend}
              {...qvTestID(testIds.REPORT_SEND)}
            />
            <FormButton
              isQuiet
              text={labels.cancel}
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

// It keeps a distance of its own.
const useStyles = createStyles({ guidelines: { marginTop: -24 } });

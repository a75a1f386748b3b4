/*
 * Lists the report reasons from the store as radio buttons and passes the chosen code on to the
 * details page; the report itself is not sent from here. `reportCode` drives the selection, the
 * header button and the step to the next page, while `error` holds the message for a missing
 * choice. Choosing a reason sets the first and clears the second.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { MissingOptions } from '@/components/forms/choices/MissingOptions';
import { RadioButtonFormOption } from '@/components/forms/choices/RadioButtonFormOption';
import { FormButton } from '@/components/forms/FormButton';
import { FormPage } from '@/components/forms/FormPage';
import { useFormHeader } from '@/components/header/useFormHeader';
import { QVText } from '@/components/QVText';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { useAppSelector } from '@/store';
import { closePage } from '@/services/navigation/closePage';
import { useModeratedMember } from './useModeratedMember';

/** Asks for the reason of a report about a post or comment. */
export function ReportUserContainer({ navigation, route }: ScreenProps<'ReportUserContainer'>) {
  const styles = useStyles();
  // Without options in the store the list is empty, and the page then shows `MissingOptions` in
  // place of the reasons.
  const reasons = useAppSelector(({ user }) => user.auth.reportOptions) ?? [];
  // The empty string means that no reason is chosen, so the codes of the reasons themselves must
  // not be empty.
  const [reportCode, setReportCode] = useState('');
  const [error, setError] = useState('');
  const { errors, labels, report } = strings;
  useModeratedMember(route.params?.userToReport); // closes the page if this is missing

  useEffect(() => QVErrorTracker.leaveBreadcrumb(analyticsEvents.REPORTING_A_USER_OPTIONS), []);

  // Clears the message at once, so that it doesn't stay beside a valid choice.
  const selectReason = (code: string) => {
    setReportCode(code);
    setError('');
  };
  const openDetails = () => {
    // The spread passes `messageId` and the other parameters on, and `reportCode` comes last so
    // that it wins over one already among them. The details page needs the same `messageId` to
    // recognise both report pages when it removes them.
    if (reportCode) navigation.push('ReportDetailContainer', { ...route.params, reportCode });
    else setError(errors.report);
  };

  useFormHeader({
    title: report.navTitle,
    buttonText: labels.continue,
    isButtonDisabled: !reportCode,
    onPressButton: openDetails,
  });

  return (
    <FormPage
      heading={report.reportHeaderTitle}
      intro={
        <>
          {report.reportHeaderSubtitle1}
          <QVText style={styles.anonymous}>{report.reportHeaderSubtitle2}</QVText>
          {report.reportHeaderSubtitle3}
        </>
      }
      error={error}
      buttons={
        <>
          <FormButton
            text={labels.continue}
            isComplete={reportCode !== ''}
            onPress={openDetails}
            {...qvTestID(testIds.CTA_NEXT_BUTTON)}
          />
          <FormButton
            isSecondary
            text={labels.cancel}
            onPress={() => closePage({ navigation, key: route.key })}
            {...qvTestID(testIds.CTA_CANCEL_BUTTON)}
          />
        </>
      }
    >
      {reasons.length === 0 && <MissingOptions />}
      <View role="radiogroup" aria-label={report.reportHeaderTitle}>
        {reasons.map(({ code, text, subtext }, index) => {
          // Codes must be unique within `reasons`: two equal ones would both appear selected and
          // share a React key.
          const isSelected = code === reportCode;
          return (
            <RadioButtonFormOption
              key={code}
              value={code}
              selected={isSelected}
              onPress={selectReason}
              {...qvTestID(`${testIds.REPORT_REASON}-${index}`)}
            >
              <View>
                <QVText style={[styles.reason, isSelected && styles.selected]}>{text}</QVText>
                {subtext ? <QVText style={styles.subtext}>{subtext}</QVText> : null}
              </View>
            </RadioButtonFormOption>
          );
        })}
      </View>
    </FormPage>
  );
}

/**
 * `selected` is applied after `reason` and sets only the font family, so the size of 18 and the
 * line height of 24 stay.
 */
const useStyles = createStyles({
  anonymous: { fontFamily: '$fontTitle' },
  reason: { fontSize: 18, lineHeight: 24 },
  selected: { fontFamily: '$fontTitle' },
  subtext: { marginTop: 2, fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
});

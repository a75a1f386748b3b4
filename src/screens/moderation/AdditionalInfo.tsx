/*
 * Renders a multiline text field under a label that says whether the text is required or optional.
 * The label states the rule without enforcing it, which is left to the screen that holds the text.
 */
import { QVTextField } from '@/components/forms/textField/QVTextField';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';

/**
 * No copy of the text is kept here: what is typed goes out through `onChangeText` and has to come
 * back as `value`.
 */
type Props = { isRequired?: boolean; value: string; onChangeText: (text: string) => void };

/** Text field for further information about a report. */
export function AdditionalInfo({ isRequired = false, ...field }: Props) {
  const styles = useStyles();
  const { labels, report } = strings;
  // Also follows the placeholder in `accessibilityLabel`, so that screen readers announce whether
  // the text is needed.
  const label = isRequired ? labels.required : labels.optional;
  return (
    <>
      <QVText style={styles.label} {...qvTestID(testIds.REPORT_ADDITIONAL_INFO_REQUIRED)}>
        {label}
      </QVText>
      <QVTextField
        {...field}
        multiline
        textAlignVertical="top"
        placeholder={report.placeholder}
        style={styles.text}
        accessibilityLabel={`${report.placeholder}, ${label}`}
        {...qvTestID(testIds.REPORT_ADDITIONAL_INFO_TEXTAREA)}
      />
    </>
  );
}

const useStyles = createStyles({
  label: { marginTop: 8, marginBottom: 4, fontFamily: '$fontPrimaryMedium', fontSize: 14 },
  text: { minHeight: 120 },
});

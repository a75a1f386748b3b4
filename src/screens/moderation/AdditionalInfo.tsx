import { View } from 'react-native';
import { QVTextField } from '@/components/forms/textField/QVTextField';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';

type Props = { isRequired?: boolean; value: string; onChangeText: (text: string) => void };

/** What the member adds in their own words. */
export function AdditionalInfo({ isRequired = false, ...field }: Props) {
  const styles = useStyles();
  const { labels, report } = strings;
  return (
    <View {...qvTestID(testIds.REPORT_ADDITIONAL_INFO_REQUIRED)} accessible={false}>
      <QVTextField
        {...field}
        multiline
        textAlignVertical="top"
        label={isRequired ? labels.required : labels.optional}
        placeholder={report.placeholder}
        style={styles.text}
        {...qvTestID(testIds.REPORT_ADDITIONAL_INFO_TEXTAREA)}
      />
    </View>
  );
}

const useStyles = createStyles({ text: { minHeight: 120 } });

import { ActivityIndicator, Pressable, View } from 'react-native';
import { QVText } from '@/components/QVText';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { strings } from '@/resources/strings';

interface Props {
  /** Status of the next page. */
  status: 'idle' | 'loading' | 'failed';
  onRetry: () => void;
}

/** Footer of a list that has more pages: a spinner or a retry button. Its height is fixed, so that the list doesn't jump. */
export function NextPageFooter({ status, onRetry }: Props) {
  const styles = useStyles();
  const { $primary } = useStyleVariables();
  return (
    <View style={styles.end}>
      {status === 'loading' ? <ActivityIndicator color={$primary} /> : null}
      {status === 'failed' ? (
        <Pressable role="button" onPress={onRetry} style={styles.retry}>
          <QVText style={styles.text}>{strings.errors.tryAgain}</QVText>
        </Pressable>
      ) : null}
    </View>
  );
}

const useStyles = createStyles({
  end: { height: 64, alignItems: 'center', justifyContent: 'center' },
  retry: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 24 },
  text: { fontFamily: '$fontPrimaryMedium', color: '$primary' },
});

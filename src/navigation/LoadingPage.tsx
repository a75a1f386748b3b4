import { ActivityIndicator, View } from 'react-native';
import { createStyles, useStyleVariables } from '@/resources/createStyles';

/** Stands in while the code of a screen arrives. */
export function LoadingPage() {
  const styles = useStyles();
  return (
    <View style={styles.page}>
      <ActivityIndicator color={useStyleVariables().$primary} />
    </View>
  );
}

const useStyles = createStyles({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: '$white' },
});

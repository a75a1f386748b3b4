import { View } from 'react-native';
import { QVActivityIndicator } from '@/components/overlays/QVActivityIndicator';
import { createStyles } from '@/resources/createStyles';

/** Stands in while the code of a screen arrives. */
export function LoadingPage() {
  const styles = useStyles();
  return (
    <View style={styles.page}>
      <QVActivityIndicator visible />
    </View>
  );
}

const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '$white' },
});

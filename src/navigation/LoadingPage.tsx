import { View } from 'react-native';
import { QVActivityIndicator } from '@/components/overlays/QVActivityIndicator';
import { createStyles } from '@/resources/createStyles';

/** Stands in while the code of a screen arrives. */
export function LoadingPage({ isClear = false }) {
  const styles = useStyles();
  return (
    <View style={isClear ? styles.clear : styles.page}>
      <QVActivityIndicator visible />
    </View>
  );
}

const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '$white' },
  clear: { flex: 1 },
});

import { useRoute } from '@react-navigation/native';
import { useEffect } from 'react';
import { View } from 'react-native';
import { QVActivityIndicator } from '@/components/overlays/QVActivityIndicator';
import { createStyles } from '@/resources/createStyles';
import { loadingRoutes } from './later';

/** Stands in while the code of a screen arrives. */
export function LoadingPage({ isClear = false }) {
  const styles = useStyles();
  const { key } = useRoute();
  useEffect(() => {
    loadingRoutes.add(key);
    return () => void loadingRoutes.delete(key);
  }, [key]);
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

/*
 * Shows a spinner in place of a screen and keeps the key of its route in `loadingRoutes` for as
 * long as it is mounted.
 */
import { useRoute } from '@react-navigation/native';
import { useEffect } from 'react';
import { View } from 'react-native';
import { QVActivityIndicator } from '@/components/overlays/QVActivityIndicator';
import { createStyles } from '@/resources/createStyles';
import { loadingRoutes } from './createLazyPages';

/** Spinner shown while the code of a screen loads. */
export function LoadingPage({ isTransparent = false }) {
  const styles = useStyles();
  const { key } = useRoute();
  useEffect(() => {
    loadingRoutes.add(key);
    // `delete` returns a boolean, but an effect's cleanup must return nothing, hence the `void`.
    return () => void loadingRoutes.delete(key);
  }, [key]);
  return (
    <View style={isTransparent ? styles.transparent : styles.page}>
      <QVActivityIndicator visible />
    </View>
  );
}

const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '$white' },
  transparent: { flex: 1 },
});

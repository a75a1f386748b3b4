import { useFonts } from 'expo-font';
import { StatusBar } from 'expo-status-bar';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { InAppNotification } from '@/components/notifications/InAppNotification';
import { ConsentHost } from '@/platform/consent/ConsentHost';
import { DialogHost } from '@/platform/dialog';
import { ThemeProvider } from '@/platform/ThemeProvider';
import { ToastHost } from '@/platform/toast';
import { useTheme } from '@/resources/createStyles';
import { phoneColumnWidth } from '@/resources/device';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import type { AppStore } from '@/store';
import { Consent } from './Consent';
import { fonts } from './fonts';
import { QVNavigation } from './QVNavigation';
import { startApp } from './startApp';

function Pages() {
  return (
    <>
      <StatusBar style={useTheme() === 'light' ? 'dark' : 'light'} />
      <View style={styles.column}>
        <QVNavigation />
        <InAppNotification />
        <ToastHost />
      </View>
      <ConsentHost />
      <DialogHost />
      <Consent />
    </>
  );
}

export function App() {
  const [fontsLoaded, fontsFailed] = useFonts(fonts);
  const [store, setStore] = useState<AppStore>();

  useEffect(() => {
    const configuration = QVErrorTracker.createConfiguration();
    QVErrorTracker.initialize(configuration).catch(() => {}); // it has logged the failure
    void startApp().then(setStore);
  }, []);

  if (!store || (!fontsLoaded && !fontsFailed)) return null;
  return (
    <SafeAreaProvider>
      <Provider store={store}>
        <ThemeProvider>
          <Pages />
        </ThemeProvider>
      </Provider>
    </SafeAreaProvider>
  );
}

const styles = StyleSheet.create({
  // On a phone it fills the screen; in a wide window it is a column in the middle.
  column: { flex: 1, width: '100%', maxWidth: phoneColumnWidth, alignSelf: 'center' },
});

import * as SplashScreen from 'expo-splash-screen';
import { StatusBar } from 'expo-status-bar';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { KeyboardProvider } from '@/components/forms/keyboardViews';
import { BottomSheetHost } from '@/components/menus/BottomSheetHost';
import { InAppNotification } from '@/components/notifications/InAppNotification';
import { FailureBoundary } from '@/components/states/FailureBoundary';
import { pressGuard } from '@/platform/browser/pressGuard';
import { ConsentHost } from '@/platform/consent/ConsentHost';
import { DialogHost } from '@/platform/dialogs/dialog';
import { ThemeProvider } from '@/platform/ThemeProvider';
import { ToastHost } from '@/platform/dialogs/toast';
import { restartApp } from '@/platform/restart';
import { SiteStorageCleaner } from '@/platform/webView/siteStorage';
import { useTheme } from '@/resources/createStyles';
import { phoneColumnWidth } from '@/resources/device';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import type { AppStore } from '@/store';
import { Consent } from './Consent';
import { useFaces } from './fonts';
import { LaunchPage } from './LaunchPage';
import { QVNavigation } from './QVNavigation';
import { startApp } from './startApp';

// A phone's own launch picture stays until there is a page in its place.
void SplashScreen.preventAutoHideAsync();

function Pages() {
  useEffect(() => SplashScreen.hide(), []);
  return (
    <>
      <StatusBar style={useTheme() === 'light' ? 'dark' : 'light'} />
      <View role="main" style={styles.column} {...pressGuard}>
        <QVNavigation />
        <InAppNotification />
        <BottomSheetHost />
        <ToastHost />
      </View>
      <SiteStorageCleaner />
      <ConsentHost />
      <DialogHost />
      <Consent />
    </>
  );
}

export function App() {
  const hasFaces = useFaces();
  const [store, setStore] = useState<AppStore>();

  useEffect(() => {
    const configuration = QVErrorTracker.createConfiguration();
    QVErrorTracker.initialize(configuration).catch(() => {}); // it has logged the failure
    void startApp().then(setStore);
  }, []);

  return (
    <SafeAreaProvider>
      <ThemeProvider>
        {store && hasFaces ? (
          <Provider store={store}>
            <KeyboardProvider>
              <FailureBoundary place="app" onRetry={() => void restartApp()}>
                <Pages />
              </FailureBoundary>
            </KeyboardProvider>
          </Provider>
        ) : (
          <LaunchPage />
        )}
      </ThemeProvider>
    </SafeAreaProvider>
  );
}

const styles = StyleSheet.create({
  // On a phone it fills the screen; in a wide window it is a column in the middle.
  column: { flex: 1, width: '100%', maxWidth: phoneColumnWidth, alignSelf: 'center' },
});

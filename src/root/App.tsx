/*
 * Root component of the app: it starts the services, waits, and then shows the navigation. Loading
 * the fonts and creating the store run side by side, with `LaunchPage` on screen until both are
 * done. Only then does `AppContent` mount inside the store provider, and its first effect hides
 * the native splash screen. An error while the content renders reaches the error boundary, whose
 * retry restarts the app.
 */
import * as SplashScreen from 'expo-splash-screen';
import { StatusBar } from 'expo-status-bar';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { KeyboardProvider } from '@/components/forms/keyboardViews';
import { BottomSheetHost } from '@/components/menus/BottomSheetHost';
import { InAppNotification } from '@/components/notifications/InAppNotification';
import { ErrorBoundary } from '@/components/states/ErrorBoundary';
import { pressGuard } from '@/platform/browser/pressGuard';
import { ConsentHost } from '@/platform/consent/ConsentHost';
import { DialogHost } from '@/platform/dialogs/dialog';
import { ThemeProvider } from '@/platform/ThemeProvider';
import { watchTimeZone } from '@/platform/timeZone';
import { ToastHost } from '@/platform/dialogs/toast';
import { restartApp } from '@/platform/restart';
import { SiteStorageCleaner } from '@/platform/webView/siteStorage';
import { useTheme } from '@/resources/createStyles';
import { phoneColumnWidth } from '@/resources/device';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import type { AppStore } from '@/store';
import { ConsentInitializer } from './ConsentInitializer';
import { useAppFonts } from './fonts';
import { LaunchPage } from './LaunchPage';
import { QVNavigation } from './QVNavigation';
import { startApp } from './startApp';

// Keep the native splash screen until the first screen has rendered.
void SplashScreen.preventAutoHideAsync();

/**
 * Mounts only once the store and fonts are ready, so the components in it can use both at once.
 */
function AppContent() {
  // Effects run after the first render has been committed, so the splash screen doesn't give way
  // to an empty view.
  useEffect(() => SplashScreen.hide(), []);
  // The status bar style names the colour of its icons, hence the opposite of the theme. What is
  // inside the column shares its maximum width; the hosts after it are not bound by it.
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
      <ConsentInitializer />
    </>
  );
}

export function App() {
  const areFontsReady = useAppFonts();
  // Undefined until `startApp` resolves, which is what keeps the launch page on screen.
  const [store, setStore] = useState<AppStore>();

  // The components in `AppContent` mount after `startApp` has resolved, so their effects run later
  // than this one.
  useEffect(watchTimeZone, []); // before other components listen, because they may show times
  // Error tracking is set up first but not awaited, so a slow or failed setup doesn't hold up the
  // start. The empty dependency list makes this run once per mount.
  useEffect(() => {
    const configuration = QVErrorTracker.createConfiguration();
    QVErrorTracker.initialize(configuration).catch(() => {}); // `initialize` logs its errors
    void startApp().then(setStore);
  }, []);

  // The theme and safe area wrap both branches, so they are also available to the launch page. The
  // Redux provider can't be that far out, because it needs the finished store.
  return (
    <SafeAreaProvider>
      <ThemeProvider>
        {store && areFontsReady ? (
          <Provider store={store}>
            <KeyboardProvider>
              <ErrorBoundary place="app" onRetry={() => void restartApp()}>
                <AppContent />
              </ErrorBoundary>
            </KeyboardProvider>
          </Provider>
        ) : (
          <LaunchPage />
        )}
      </ThemeProvider>
    </SafeAreaProvider>
  );
}

/**
 * `width: '100%'` is needed with `alignSelf: 'center'`, which would otherwise shrink the column to
 * its content.
 */
const styles = StyleSheet.create({
  // Fills a phone's screen. In a wide browser window, the app is a centred column.
  column: { flex: 1, width: '100%', maxWidth: phoneColumnWidth, alignSelf: 'center' },
});

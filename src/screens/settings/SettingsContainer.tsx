/*
 * Lays out the settings as one scrolling list of sections, with a spinner on top that covers it
 * during long actions. Log-out, account deletion, the passkey section and the environment switch
 * share the `run` and `isBusy` of one useExclusiveAction call, so a single spinner serves them.
 * Log-out and deletion also pass through runWithAlert, which adds error tracking and an alert to
 * `run`. The switches made with SettingSwitch stay outside this path: they read their value from
 * the store and save it themselves. On mount the page loads the settings and reports the visit,
 * and a route parameter can open a legal page straight away.
 */
import { Image } from '@/platform/Image';
import { useEffect, useLayoutEffect, useRef } from 'react';
import { ScrollView, View, type ScrollViewInstance } from 'react-native';
import { SimpleBorderedButton } from '@/components/buttons/SimpleBorderedButton';
import { SimpleButton } from '@/components/buttons/SimpleButton';
import { BackButton } from '@/components/header/BackButton';
import { PodcastPlayerButton } from '@/components/header/PodcastPlayerButton';
import { QVSpinner } from '@/components/overlays/QVSpinner';
import { useExclusiveAction } from '@/components/overlays/useExclusiveAction';
import { QVText } from '@/components/QVText';
import { appLinks } from '@/config/appLinks';
import { QVConfig } from '@/config/QVConfig';
import { screens } from '@/config/screens';
import { showDialog } from '@/platform/dialogs/dialog';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { trackScreen } from '@/services/analytics/trackScreen';
import { openFAQ } from '@/services/links/openFAQ';
import { QVConsent } from '@/services/consent/QVConsent';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { logOutAtAllServices } from '@/services/session/logOutAtAllServices';
import { loadSettings } from '@/services/settings/saveSetting';
import { useBottomInset } from '@/services/navigation/useBottomInset';
import { currentSession } from '@/store/session';
import { deleteAccount } from './account/deleteAccount';
import { runAfterSpinner } from './account/runAfterSpinner';
import { AdTrackingSettings } from './sections/AdTrackingSettings';
import { DebugInfo } from './sections/DebugInfo';
import { EnvironmentSwitch } from './sections/EnvironmentSwitch';
import { NotificationSettings } from './sections/NotificationSettings';
import * as pages from './sections/pages';
import { PasskeySettings } from './sections/PasskeySettings';
import { rateTheApp } from './sections/rateTheApp';
import { SettingSwitch } from './sections/SettingSwitch';
import { StaffSettings } from './sections/StaffSettings';
import { useLegalLink } from './useLegalLink';
import { SettingsRow } from './widgets/SettingsRow';
import { SettingsSection } from './widgets/SettingsSectionHeader';
import { SettingsThemeToggles } from './widgets/SettingsThemeToggles';

const { alerts, errors, labels, settings: texts } = strings;
const { consumerHealthData, privacyChoices } = appLinks.legal;

/**
 * With the version "5.2.0" and the environment name "Staging" the result is "5.2.0 (Staging)". An
 * empty or unset name gives just "5.2.0", without a pair of empty brackets.
 */
function getVersionText(): string {
  const name = QVConfig.get('environmentName');
  return `${QVConfig.get('appVersion')}${name ? ` (${name})` : ''}`;
}

/** Settings page. It also contains the buttons to log out and to delete the account. */
export function SettingsContainer({ navigation, route }: ScreenProps<'SettingsModal'>) {
  const styles = useStyles();
  // The two buttons at the end take their colours as props and not through a style, so the
  // component needs the values of these variables as well as the style sheet.
  const { $pageBackground, $feedHeaderSecondaryText } = useStyleVariables();
  const { isBusy, run } = useExclusiveAction();
  const bottomInset = useBottomInset();
  const scrollView = useRef<ScrollViewInstance>(null);
  // Only a missing or null headerTitle falls back to the default text. An empty string passed in
  // the route would be kept as the title.
  const title = route.params?.headerTitle ?? texts.title;

  useLegalLink(route.params?.page, () => {
    navigation.setParams({ page: undefined }); // otherwise a browser reload would open the legal page again
    // The optional call covers a ref that is still null, in which case the page simply stays where
    // it is. Without animation the list is already at its end when the member comes back to it.
    scrollView.current?.scrollToEnd({ animated: false });
  });
  // The empty dependency list ties this to mounting. Other renders, such as those that show and
  // hide the spinner, neither load the settings again nor report another view.
  useEffect(() => {
    loadSettings();
    trackScreen(analyticsEvents.SETTINGS_SCREEN);
    QVAnalytics.event(analyticsEvents.SETTINGS.VIEWED);
  }, []);
  // A layout effect runs before the screen is painted, so the header doesn't appear for a moment
  // with its former title or buttons. It runs again when the title changes, because a new
  // headerTitle can arrive in the route while the page is open.
  useLayoutEffect(() => {
    navigation.setOptions({
      title,
      headerLeft: () => <BackButton onPress={navigation.goBack} />,
      headerRight: () => <PodcastPlayerButton />,
    });
  }, [navigation, title]);

  /** Runs a step with a spinner over the page. If it fails, shows an alert. */
  const runWithAlert = (step: () => Promise<void>, errorTitle: string) =>
    run(async () => {
      // Taken before the step starts, because the step may itself end the session. The catch block
      // compares it with the session of that later moment.
      const session = currentSession();
      try {
        // The await keeps a rejection inside this try block, and it keeps `run` busy until the
        // step has ended. Returning the promise without it would skip the alert.
        await step();
      } catch (failure) {
        // This check comes before the tracker and the alert, so a failure that arrives after the
        // session has changed is neither reported nor shown to whoever uses the app by then.
        if (session !== currentSession()) return; // the session has ended anyway
        QVErrorTracker.notify(failure);
        // At this point the code still runs inside `run`, so the spinner is up. The delay lets
        // this function return first, and the alert then opens over a page that is free again.
        runAfterSpinner(() => void QVAlerts.showAlert(errorTitle, labels.tryAgain));
      }
    });

  // Nothing is deleted until the member presses OK. The cancel button has no handler of its own
  // and so only dismisses the dialog.
  const confirmDeletion = () =>
    showDialog(alerts.deleteAccountTitle, alerts.deleteAccountMessage, [
      { text: labels.cancel, style: 'cancel' },
      {
        text: labels.ok,
        style: 'destructive',
        // The promise can be dropped here because runWithAlert catches what deleteAccount throws
        // and turns it into the alert with this title.
        onPress: () => void runWithAlert(deleteAccount, errors.deleteAccount),
      },
    ]);

  // The spinner is a sibling of the ScrollView and comes after it, so it lies over the list and
  // doesn't scroll away with it. The bottom padding is the larger of 32 and the inset: an inset of
  // 0 gives 32, one of 48 gives 48. EnvironmentSwitch is inside the scrolling content, so its
  // corner scrolls with the page, and as the last child it receives taps ahead of what it
  // overlaps. When you add a row at the end of a section, move `isLastItem` to it.
  return (
    <View style={styles.page}>
      <ScrollView
        ref={scrollView}
        contentContainerStyle={{ paddingBottom: Math.max(32, bottomInset) }}
      >
        <SettingsSection title={texts.profileVisibility}>
          <SettingSwitch
            isLastItem
            setting={constants.SETTINGS_OPEN_TO_COMMUNITY}
            testID={testIds.SETTINGS_SHOW_IN_COMMUNITY_SWITCH}
          >
            {texts.showHideProfile}
          </SettingSwitch>
        </SettingsSection>

        <SettingsSection title={texts.notifications}>
          <NotificationSettings />
        </SettingsSection>

        <SettingsSection title={texts.social}>
          <SettingsRow onPress={pages.openFacebook}>{texts.facebook}</SettingsRow>
          <SettingsRow isLastItem onPress={pages.openTwitter}>
            {texts.twitter}
          </SettingsRow>
        </SettingsSection>

        <SettingsSection title={texts.feedback}>
          {screens.showRateThisApp && (
            <SettingsRow onPress={() => void rateTheApp()}>{texts.rateTheApp}</SettingsRow>
          )}
          <SettingsRow onPress={pages.openFeedback}>{texts.tellUsWhatYouThink}</SettingsRow>
          <SettingsRow isLastItem onPress={() => openFAQ('Settings', 'WebBrowserModal')}>
            {texts.learnMoreFAQ}
          </SettingsRow>
        </SettingsSection>

        <SettingsSection title={texts.security}>
          <PasskeySettings run={run} />
        </SettingsSection>

        <SettingsSection title={texts.darkMode.toUpperCase()}>
          <SettingsThemeToggles />
        </SettingsSection>

        <AdTrackingSettings />

        <SettingsSection title={texts.legal}>
          <SettingsRow onPress={QVConsent.showPrivacySettings}>{texts.privacySettings}</SettingsRow>
          <SettingsRow onPress={pages.openPrivacyNotice}>{texts.privacyPolicy}</SettingsRow>
          <SettingsRow onPress={pages.openHealthDataNotice}>{consumerHealthData.title}</SettingsRow>
          <SettingsRow onPress={pages.openPrivacyChoices}>
            <View style={styles.choices}>
              <QVText style={styles.choicesText}>{privacyChoices.title}</QVText>
              <Image source={images.privacyOptions} style={styles.choicesIcon} />
            </View>
          </SettingsRow>
          <SettingsRow isLastItem onPress={pages.openTermsOfUse}>
            {texts.termsOfUse}
          </SettingsRow>
        </SettingsSection>

        <QVText style={styles.version}>
          {texts.version} {getVersionText()}
        </QVText>
        <StaffSettings />
        <View style={styles.buttons}>
          <SimpleBorderedButton
            text={texts.logout}
            buttonColor={$pageBackground}
            onPress={() => void runWithAlert(logOutAtAllServices, errors.logout)}
            {...qvTestID(testIds.SETTINGS_LOGOUT)}
          />
          <SimpleButton
            text={texts.deleteAccount}
            buttonColor={$pageBackground}
            textColor={$feedHeaderSecondaryText}
            onPress={confirmDeletion}
            {...qvTestID(testIds.SETTINGS_DELETE_ACCOUNT)}
          />
        </View>
        {QVConfig.get('devMode') && <DebugInfo />}
        <EnvironmentSwitch run={run} />
      </ScrollView>
      <QVSpinner visible={isBusy} />
    </View>
  );
}

/**
 * In React Native a text doesn't shrink by default, so without flexShrink a long title in
 * `choicesText` could push the icon out of its row. `buttons` fills a narrow screen but stops at
 * 500: on a page 800 wide the block is 500 wide and centred.
 */
const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '$pageBackground' },
  choices: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  choicesText: { flexShrink: 1, lineHeight: 22 },
  choicesIcon: { width: 30, height: 14 },
  version: { margin: 16, fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
  buttons: { width: '100%', maxWidth: 500, alignSelf: 'center', gap: 8, padding: 16 },
});

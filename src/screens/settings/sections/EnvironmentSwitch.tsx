/*
 * Lets a developer move the app to another back end. Taps on an invisible corner open a list of
 * environments, the chosen one is checked for missing settings, and a confirmation starts the
 * switch inside `run`. The switch logs out, stores the choice and restarts the app, in that order.
 */
import { useState } from 'react';
import { Pressable } from 'react-native';
import { FormButton } from '@/components/forms/FormButton';
import { missingSettings } from '@/config/deployment';
import { QVConfig } from '@/config/QVConfig';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { restartApp } from '@/platform/restart';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { logOutAtAllServices } from '@/services/session/logOutAtAllServices';
import { QVAuth } from '@/services/session/QVAuth';
import { SettingsPopup } from '../widgets/SettingsPopup';
import { SettingsRow } from '../widgets/SettingsRow';

const REQUIRED_TAPS = 5;
/**
 * The limit applies to each pause, not to the whole series: five taps have four pauses, so they
 * may take almost 6 seconds.
 */
const MAX_TAP_INTERVAL_MS = 1500;
const RESTART_DELAY_MS = 2000;

/**
 * Kept outside the component, so counting doesn't cause a render. The timer sets the count back to
 * 0 after a pause that is too long.
 */
let taps = 0;
let timer: ReturnType<typeof setTimeout> | undefined;

/** Returns whether this was the last of the required taps. */
function countTap(): boolean {
  clearTimeout(timer);
  // From 0 the taps give 1, 2, 3, 4 and then 5 % 5 = 0. Only the fifth returns true, and the count
  // is ready for the next series without a reset.
  taps = (taps + 1) % REQUIRED_TAPS;
  if (taps > 0) timer = setTimeout(() => (taps = 0), MAX_TAP_INTERVAL_MS);
  return taps === 0;
}

/** Ends the session first, even if the back end doesn't respond. The new services must not receive tokens of the old ones. */
async function switchEnvironment(key: string): Promise<void> {
  try {
    await logOutAtAllServices();
  } catch (failure) {
    QVErrorTracker.notify(failure);
    // Still awaited and not caught: if this log-out fails too, the environment stays as it is and
    // no restart is planned.
    await QVAuth.logOut();
  }
  QVConfig.setEnv(key);
  // The function ends without waiting for the restart, so the spinner from `run` can go before it
  // happens.
  setTimeout(() => void restartApp(), RESTART_DELAY_MS);
}

type Props = { run: (step: () => Promise<void>) => Promise<void> };

/** Hidden switch between the back end's environments, for developers. Five quick taps on the upper right corner open it. */
export function EnvironmentSwitch({ run }: Props) {
  const styles = useStyles();
  const [isShown, setIsShown] = useState(false);
  const close = () => setIsShown(false);

  const confirmSwitch = (key: string, name: string) => {
    close();
    // An environment without a config of its own is judged by the current one.
    const missing = missingSettings(QVConfig.envs[key]?.config ?? QVConfig.config);
    if (missing.length > 0) {
      // The check comes before the log-out, so an incomplete environment costs the member nothing
      // but this message, which names the settings to fill in.
      void QVAlerts.showAlert(`${name} can’t be used`, `Not set: ${missing.join(', ')}`);
      return;
    }
    QVAlerts.showDestructiveAlertWithCancel(
      `Switch to ${name} environment?`,
      'This will change the API configuration and log you out.  The app will then restart.',
      strings.labels.ok,
      () => void run(() => switchEnvironment(key)),
    );
  };

  // The corner is left out of keyboard and screen reader navigation, since it has no visible
  // content to announce. The popup stays mounted and is shown by `isShown`.
  return (
    <>
      <Pressable
        aria-hidden
        tabIndex={-1}
        accessible={false}
        onPress={() => countTap() && setIsShown(true)}
        style={styles.corner}
      />
      <SettingsPopup title="Select an environment" isShown={isShown} onClose={close}>
        {Object.entries(QVConfig.envs).map(([key, { name }]) => (
          <SettingsRow key={key} onPress={() => confirmSwitch(key, name)}>
            {name}
          </SettingsRow>
        ))}
        <FormButton isSecondary text={strings.labels.cancel} onPress={close} />
      </SettingsPopup>
    </>
  );
}

const useStyles = createStyles({
  corner: { position: 'absolute', top: 0, right: 0, width: 50, height: 50 },
});

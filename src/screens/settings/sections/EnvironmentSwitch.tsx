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
import { logOutEverywhere } from '@/services/session/logOutEverywhere';
import { QVAuth } from '@/services/session/QVAuth';
import { SettingsPopup } from '../widgets/SettingsPopup';
import { SettingsRow } from '../widgets/SettingsRow';

const WANTED_TAPS = 5;
const TAP_LIMIT = 1500;
const RESTART_DELAY = 2000;

let taps = 0;
let timer: ReturnType<typeof setTimeout> | undefined;

/** Whether this was the last of the quick taps that open it. */
function countTap(): boolean {
  clearTimeout(timer);
  taps = (taps + 1) % WANTED_TAPS;
  if (taps > 0) timer = setTimeout(() => (taps = 0), TAP_LIMIT);
  return taps === 0;
}

/** No token of the old services may reach the new ones, so the session ends first, with or without them. */
async function switchTo(key: string): Promise<void> {
  try {
    await logOutEverywhere();
  } catch (failure) {
    QVErrorTracker.notify(failure);
    await QVAuth.logOut();
  }
  QVConfig.setEnv(key);
  setTimeout(() => void restartApp(), RESTART_DELAY);
}

type Props = { run: (step: () => Promise<void>) => Promise<void> };

/** Five quick taps on the upper right corner: for the people who make the app. */
export function EnvironmentSwitch({ run }: Props) {
  const styles = useStyles();
  const [isShown, setIsShown] = useState(false);
  const close = () => setIsShown(false);

  const ask = (key: string, name: string) => {
    close();
    const missing = missingSettings(QVConfig.envs[key]?.config ?? QVConfig.config);
    if (missing.length > 0) {
      void QVAlerts.showAlert(`${name} can’t be used`, `Not set: ${missing.join(', ')}`);
      return;
    }
    QVAlerts.showDestructiveAlertWithCancel(
      `Switch to ${name} environment?`,
      'This will change the API configuration and log you out.  The app will then restart.',
      strings.labels.ok,
      () => void run(() => switchTo(key)),
    );
  };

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
          <SettingsRow key={key} onPress={() => ask(key, name)}>
            {name}
          </SettingsRow>
        ))}
        <FormButton isQuiet text={strings.labels.cancel} onPress={close} />
      </SettingsPopup>
    </>
  );
}

const useStyles = createStyles({
  corner: { position: 'absolute', top: 0, right: 0, width: 50, height: 50 },
});

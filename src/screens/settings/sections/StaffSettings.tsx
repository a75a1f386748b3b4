/*
 * Offers two extra controls to staff and in developer mode: a switch for the personalized feed,
 * which goes through the store, and a popup that saves a US state on the device. The state takes
 * effect through a restart, so saving it plans one, but only after the device store has accepted
 * the change.
 */
import { useEffect, useState } from 'react';
import { SettingsSwitchRow } from '@/components/forms/choices/SettingsSwitchRow';
import { FormButton } from '@/components/forms/FormButton';
import { QVTextField } from '@/components/forms/textField/QVTextField';
import { QVConfig } from '@/config/QVConfig';
import { deviceStore } from '@/platform/stores/deviceStore';
import { restartApp } from '@/platform/restart';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { useActions, useAppSelector } from '@/store';
import { SettingsPopup } from '../widgets/SettingsPopup';
import { SettingsRow } from '../widgets/SettingsRow';
import { SettingsSection } from '../widgets/SettingsSectionHeader';

const { ADMIN_MOCK_LOCATION, ROLE_NAME_QUORVANE } = constants;
const RESTART_DELAY_MS = 500;
const logFailure = (failure: unknown) => QVErrorTracker.notify(failure);

/** Sets the US state that the consent service uses instead of the phone's location. */
function UsStatePopup({ isShown, onClose }: { isShown: boolean; onClose: () => void }) {
  // An empty text stands for "no state set", both when nothing is stored and when the field has
  // been cleared.
  const [usState, setUsState] = useState('');
  // The popup component is mounted along with the section, even while it is hidden, so the stored
  // state is read before anyone opens it. If reading fails, the field stays empty.
  useEffect(() => {
    deviceStore
      .getItem(ADMIN_MOCK_LOCATION)
      .then((storedState) => setUsState(storedState ?? ''), logFailure);
  }, []);

  // The popup closes before the write starts, so it is gone whatever the outcome.
  const save = async () => {
    onClose();
    try {
      // Entering "CA" stores that text as typed. Saving an empty field removes the entry, so no
      // empty value is left behind in the store.
      if (usState) await deviceStore.setItem(ADMIN_MOCK_LOCATION, usState);
      else await deviceStore.removeItem(ADMIN_MOCK_LOCATION);
    } catch (failure) {
      logFailure(failure);
      // Without this return the app would restart although nothing had changed.
      return;
    }
    // Reached only after the awaited write, so the restarted app finds the new value.
    setTimeout(() => void restartApp(), RESTART_DELAY_MS);
  };

  return (
    <SettingsPopup title="Change US State" isShown={isShown} onClose={onClose}>
      <QVTextField
        placeholder="Enter 2 digit state code"
        accessibilityLabel="US state"
        autoCapitalize="none"
        value={usState}
        onChangeText={setUsState}
      />
      <FormButton text={strings.labels.save} onPress={() => void save()} />
      <FormButton isSecondary text={strings.labels.cancel} onPress={onClose} />
    </SettingsPopup>
  );
}

/** Settings for staff and developers. */
export function StaffSettings() {
  const { setPersonalizedFeedSetting } = useActions();
  const isPersonalized = useAppSelector(({ util }) => util.personalizedFeed);
  const role = useAppSelector(({ user }) => user.permissions.roleName);
  const [isPopupShown, setIsPopupShown] = useState(false);
  // Either condition is enough: the staff role shows the section in any build, and developer mode
  // shows it for any role. The check stands after the hooks, which have to run even when nothing
  // is drawn.
  if (role !== ROLE_NAME_QUORVANE && !QVConfig.get('devMode')) return null;

  const { extras, personalizedFeed, personalizedFeedSubtext } = strings.settings;
  return (
    <SettingsSection title={extras}>
      <SettingsSwitchRow
        isLastItem
        subtext={personalizedFeedSubtext}
        on={isPersonalized}
        onChange={(on) => void setPersonalizedFeedSetting(on)}
      >
        {personalizedFeed}
      </SettingsSwitchRow>
      <SettingsRow onPress={() => setIsPopupShown(true)}>Change US state & restart app</SettingsRow>
      <UsStatePopup isShown={isPopupShown} onClose={() => setIsPopupShown(false)} />
    </SettingsSection>
  );
}

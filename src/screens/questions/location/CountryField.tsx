import { useRef } from 'react';
import { Keyboard } from 'react-native';
import { PickerModalIOS, type PickerModalHandle } from '@/components/forms/pickers/PickerModalIOS';
import { QVTextField } from '@/components/forms/textField/QVTextField';
import { constants } from '@/resources/constants';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import type { CountryFieldProps } from './country';

const { US_COUNTRY_CODE, US_COUNTRY_NAME } = constants;

/** Country input for iPhones and browsers. Opens a sheet with a picker: a wheel on iPhones, a list in browsers. */
export function CountryField({ country, countries, error, onChange }: CountryFieldProps) {
  const picker = useRef<PickerModalHandle>(null);
  const open = () => {
    Keyboard.dismiss();
    // The picker starts at the United States, and only reports changes. So store this answer now, in case the member keeps it.
    if (!country.code) onChange({ code: US_COUNTRY_CODE, name: US_COUNTRY_NAME });
    picker.current?.togglePicker();
  };
  return (
    <>
      <QVTextField
        isDropdown
        label={strings.signup.enterYourCountry}
        value={country.name}
        error={error}
        onPress={open}
        {...qvTestID(testIds.PROFILE_LOCATION_COUNTRY)}
      />
      <PickerModalIOS
        ref={picker}
        options={countries}
        initialValue={country.code || US_COUNTRY_CODE}
        onChange={(code, name) => onChange({ code: String(code ?? ''), name })}
        backgroundColor="#000000"
        {...qvTestID(testIds.PROFILE_LOCATION_IOS_PICKER)}
      />
    </>
  );
}

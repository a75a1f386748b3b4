import { Picker } from '@react-native-picker/picker';
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { QVTextField } from '@/components/forms/textField/QVTextField';
import { useStyleVariables } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import type { CountryFieldProps } from './country';

/** The country, chosen in the system's own dialog. */
export function CountryField({ country, countries, error, onChange }: CountryFieldProps) {
  const { $grayText } = useStyleVariables();
  const picker = useRef<Picker<string>>(null);
  return (
    <View>
      <Picker
        ref={picker}
        selectedValue={country.code}
        onValueChange={(code, position) => {
          // The first entry only says what to do.
          if (position > 0) onChange({ code, name: countries[position - 1]?.text ?? '' });
        }}
        importantForAccessibility="no-hide-descendants"
        style={styles.unseen}
      >
        <Picker.Item label={strings.labels.pleaseSelect} value="" color={$grayText} />
        {countries.map(({ code, text }) => (
          <Picker.Item key={code} label={text} value={code} />
        ))}
      </Picker>
      <QVTextField
        isDropdown
        label={strings.signup.enterYourCountry}
        value={country.name}
        error={error}
        onPress={() => picker.current?.focus()}
        {...qvTestID(testIds.PROFILE_LOCATION_COUNTRY)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  unseen: { position: 'absolute', right: 0, bottom: 0, left: 0, opacity: 0 },
});

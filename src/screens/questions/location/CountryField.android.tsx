/*
 * Combines a dropdown text field with an invisible picker. Pressing the field focuses the picker,
 * and a selection is reported to the parent, which passes it back in `country` for both to show.
 * The placeholder shifts the positions by one: picker index 1 is `countries[0]`.
 */
import { Picker } from '@react-native-picker/picker';
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { QVTextField } from '@/components/forms/textField/QVTextField';
import { useStyleVariables } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import type { CountryFieldProps } from './country';

/** Country input that opens Android's picker dialog. */
export function CountryField({ country, countries, error, onChange }: CountryFieldProps) {
  const { $grayText } = useStyleVariables();
  // Focusing this picker opens its dialog, which is how the text field can open it. The ref is
  // null until the picker is mounted.
  const picker = useRef<Picker<string>>(null);
  return (
    <View>
      <Picker
        ref={picker}
        selectedValue={country.code}
        onValueChange={(code, index) => {
          // The first item is a placeholder.
          if (index > 0) onChange({ code, name: countries[index - 1]?.text ?? '' });
        }}
        importantForAccessibility="no-hide-descendants"
        style={styles.hidden}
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

/**
 * The picker must stay mounted to be focused, so it is transparent instead of left out. Its
 * absolute position keeps it from adding height.
 */
const styles = StyleSheet.create({
  hidden: { position: 'absolute', right: 0, bottom: 0, left: 0, opacity: 0 },
});

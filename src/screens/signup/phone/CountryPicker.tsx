import { Image } from '@/platform/Image';
import { countries, type Country } from 'quorvane-mendra-core';
import { useState } from 'react';
import { FlatList, Pressable, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CloseButton } from '@/components/buttons/CloseButton';
import { QVTextField } from '@/components/forms/textField/QVTextField';
import { FullScreenModal } from '@/components/overlays/FullScreenModal';
import { QVText } from '@/components/QVText';
import { dismissOnDrag } from '@/platform/keyboard';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';

type Props = {
  /** Two letters; marks the country in the list. */
  countryCode: string;
  onChangeCountry: (country: Country) => void;
  onClose: () => void;
};

function matching(search: string): readonly Country[] {
  const wanted = search.trim().toLowerCase().replace(/^\+/, '');
  if (!wanted) return countries;
  const found = countries.filter(
    ({ text, code, countryDialingCode }) =>
      text.toLowerCase().includes(wanted) ||
      code.toLowerCase() === wanted ||
      String(countryDialingCode).startsWith(wanted),
  );
  const beginsSo = ({ text }: Country) => text.toLowerCase().startsWith(wanted);
  return [...found.filter(beginsSo), ...found.filter((country) => !beginsSo(country))];
}

/** All countries with their calling codes. */
export function CountryPicker({ countryCode, onChangeCountry, onClose }: Props) {
  const styles = useStyles();
  const { $primary } = useStyleVariables();
  const { bottom } = useSafeAreaInsets();
  const [search, setSearch] = useState('');

  const row = ({ item }: { item: Country }) => {
    const isChosen = item.code === countryCode;
    return (
      <Pressable
        role="radio"
        aria-checked={isChosen}
        onPress={() => {
          onChangeCountry(item);
          onClose();
        }}
        style={({ pressed }) => [styles.row, pressed && styles.pressed]}
      >
        <QVText aria-hidden maxFontSizeMultiplier={1.5} style={styles.flag}>
          {item.image}
        </QVText>
        <QVText maxFontSizeMultiplier={2} style={[styles.name, isChosen && styles.chosen]}>
          {item.text}
        </QVText>
        {isChosen && <Image source={images.checkmark} tintColor={$primary} style={styles.check} />}
        <QVText maxFontSizeMultiplier={2} style={styles.code}>
          +{item.countryDialingCode}
        </QVText>
      </Pressable>
    );
  };

  return (
    <FullScreenModal label={strings.signup.country} onClose={onClose} style={styles.page}>
      <View style={styles.header}>
        <CloseButton size={24} onPress={onClose} style={styles.close} />
        <View style={styles.search}>
          <QVTextField
            isSearch
            placeholder="Search"
            accessibilityLabel="Search"
            autoCorrect={false}
            value={search}
            onChangeText={setSearch}
            onClearButtonPressed={() => setSearch('')}
          />
        </View>
      </View>
      <FlatList
        role="radiogroup"
        data={matching(search)}
        keyExtractor={({ code }) => code}
        renderItem={row}
        initialNumToRender={16}
        keyboardDismissMode={dismissOnDrag}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={{ paddingBottom: bottom }}
        ListEmptyComponent={<QVText style={styles.none}>No country has this name or code.</QVText>}
      />
    </FullScreenModal>
  );
}

const useStyles = createStyles({
  page: { backgroundColor: '$modalContent' },
  header: { flexDirection: 'row', alignItems: 'flex-start', paddingTop: 12, paddingRight: 16 },
  /** Level with the field beside it. */
  close: { marginHorizontal: 4, marginTop: 4 },
  search: { flex: 1 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 52,
    paddingVertical: 8,
    paddingHorizontal: 16,
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  flag: { fontSize: 24, lineHeight: 30 },
  name: { flex: 1, lineHeight: 22 },
  chosen: { fontFamily: '$fontPrimaryMedium', color: '$primary' },
  code: { color: '$feedHeaderSecondaryText' },
  check: { width: 20, height: 20 },
  none: { padding: 24, textAlign: 'center', color: '$feedHeaderSecondaryText' },
});

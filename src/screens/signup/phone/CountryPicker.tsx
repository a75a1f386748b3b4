/*
 * Shows a full-screen list of countries that a search field narrows down, and reports the one that
 * is pressed. The search text is the only state here. Each change of it renders the modal again,
 * which filters and sorts the list anew. The selected country belongs to the parent, which also
 * decides when the modal goes away.
 */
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
  /** Two-letter code of the selected country. */
  countryCode: string;
  /**
   * Gets the whole country, so the parent can take both the two-letter code and the calling code
   * from it.
   */
  onChangeCountry: (country: Country) => void;
  /**
   * Called by the close button, by the modal itself and after a selection.
   */
  onClose: () => void;
};

/**
 * Matches part of a name, a whole two-letter code or the beginning of a calling code. So "4" finds
 * +44 and +49, but a single letter matches no two-letter code.
 */
function searchCountries(search: string): readonly Country[] {
  // Trimming comes before removing the plus, which is only found at the very start: " +44" becomes
  // "44". A lone "+" becomes empty and gives the full list.
  const query = search.trim().toLowerCase().replace(/^\+/, '');
  if (!query) return countries;
  const matches = countries.filter(
    ({ text, code, countryDialingCode }) =>
      text.toLowerCase().includes(query) ||
      code.toLowerCase() === query ||
      String(countryDialingCode).startsWith(query),
  );
  // Names that begin with the query come first: for "guinea", Guinea-Bissau precedes Equatorial
  // Guinea. Both groups keep the order of `countries`. Matches found only by a code land in the
  // second group.
  const startsWithQuery = ({ text }: Country) => text.toLowerCase().startsWith(query);
  return [
    ...matches.filter(startsWithQuery),
    ...matches.filter((country) => !startsWithQuery(country)),
  ];
}

/** Modal with all countries and their calling codes. */
export function CountryPicker({ countryCode, onChangeCountry, onClose }: Props) {
  const styles = useStyles();
  const { $primary } = useStyleVariables();
  const { bottom } = useSafeAreaInsets();
  // Lost when the picker unmounts, so it opens with the full list again.
  const [search, setSearch] = useState('');

  const renderRow = ({ item }: { item: Country }) => {
    // Compares two-letter codes, because a calling code isn't unique: the United States and Canada
    // share +1.
    const isSelected = item.code === countryCode;
    return (
      <Pressable
        role="radio"
        aria-checked={isSelected}
        onPress={() => {
          // Reports the country before closing, as the parent may unmount the picker in `onClose`.
          // Pressing the selected row does the same.
          onChangeCountry(item);
          onClose();
        }}
        style={({ pressed }) => [styles.row, pressed && styles.pressed]}
      >
        <QVText aria-hidden maxFontSizeMultiplier={1.5} style={styles.flag}>
          {item.image}
        </QVText>
        <QVText maxFontSizeMultiplier={2} style={[styles.name, isSelected && styles.selected]}>
          {item.text}
        </QVText>
        {isSelected && (
          <Image source={images.checkmark} tintColor={$primary} style={styles.check} />
        )}
        <QVText maxFontSizeMultiplier={2} style={styles.code}>
          +{item.countryDialingCode}
        </QVText>
      </Pressable>
    );
  };

  // "handled" lets the first tap on a row select it while the keyboard is open, instead of only
  // closing the keyboard. The bottom inset is padding inside the list, so the last row can scroll
  // clear of the system's bar.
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
        data={searchCountries(search)}
        keyExtractor={({ code }) => code}
        renderItem={renderRow}
        initialNumToRender={16}
        keyboardDismissMode={dismissOnDrag}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={{ paddingBottom: bottom }}
        ListEmptyComponent={
          <QVText style={styles.noResults}>No country has this name or code.</QVText>
        }
      />
    </FullScreenModal>
  );
}

/**
 * The name takes the free width and pushes the check mark and calling code to the right. Rows have
 * a minimum height, not a fixed one, so they can grow with enlarged text.
 */
const useStyles = createStyles({
  page: { backgroundColor: '$modalContent' },
  header: { flexDirection: 'row', alignItems: 'flex-start', paddingTop: 12, paddingRight: 16 },
  /** Aligns the button with the search field. */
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
  selected: { fontFamily: '$fontPrimaryMedium', color: '$primary' },
  code: { color: '$feedHeaderSecondaryText' },
  check: { width: 20, height: 20 },
  noResults: { padding: 24, textAlign: 'center', color: '$feedHeaderSecondaryText' },
});

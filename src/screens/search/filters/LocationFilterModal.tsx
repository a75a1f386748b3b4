import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, Keyboard, View } from 'react-native';
import { Toggle } from '@/components/forms/choices/Toggle';
import { RangeSlider } from '@/components/forms/slider/RangeSlider';
import { QVTextField } from '@/components/forms/textField/QVTextField';
import { QVText } from '@/components/QVText';
import { constants } from '@/resources/constants';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { positionOf } from '@/services/places/geocoder';
import type { PlaceFilter } from './memberFilters';
import { SearchFilterModal, type FilterSheetProps } from './SearchFilterModal';

interface Props extends FilterSheetProps {
  /** What is applied; nothing stands for anywhere. */
  location?: PlaceFilter;
  /** The member's own, which is where most will look first. */
  ownPlace: string;
  onClearLocationFilter: () => void;
  onPressShowResults: (location: PlaceFilter) => void;
}

const { SEARCH_MAX_LOCATION_RANGE, SEARCH_MIN_LOCATION_RANGE } = constants;
const { errors, search, signup } = strings;

/** The filter for members around a place. */
export function LocationFilterModal({
  location,
  ownPlace,
  onClearLocationFilter,
  onPressShowResults,
  ...sheet
}: Props) {
  const styles = useStyles();
  const { $grayText } = useStyleVariables();
  const [anywhere, setAnywhere] = useState(!location);
  const [place, setPlace] = useState(location?.place ?? ownPlace);
  const [miles, setMiles] = useState(location?.miles ?? SEARCH_MAX_LOCATION_RANGE);
  const [error, setError] = useState('');
  const [isLooking, setIsLooking] = useState(false);

  /** Another one after everything that makes an answer come too late. */
  const turn = useRef(0);
  const begin = () => {
    turn.current++;
    setError('');
    setIsLooking(false);
  };
  const { isVisible } = sheet;
  useEffect(() => {
    const turns = turn;
    return () => {
      turns.current++;
    };
  }, [isVisible]);

  const showResults = async () => {
    if (anywhere) {
      onClearLocationFilter();
      return;
    }
    begin();
    if (!place.trim()) {
      setError(errors.notEmpty);
      return;
    }
    const asked = turn.current;
    setIsLooking(true);
    const answer = await positionOf(place.trim()).catch(() => null);
    if (asked !== turn.current) return;
    setIsLooking(false);
    if (answer) onPressShowResults({ place, position: answer, miles });
    else setError(answer === null ? errors.itsBeingShyTryAgain : errors.locationGPS);
  };

  const quiet = anywhere && styles.quiet;
  return (
    <SearchFilterModal {...sheet} title={search.location} onPressDone={() => void showResults()}>
      <View style={styles.row}>
        <QVText style={styles.label}>{search.anywhere}</QVText>
        <Toggle
          label={search.anywhere}
          on={anywhere}
          onChange={(on) => {
            Keyboard.dismiss();
            begin();
            setAnywhere(on);
          }}
        />
      </View>
      <View>
        <QVTextField
          label={signup.location}
          value={place}
          error={error}
          autoCapitalize="none"
          autoCorrect={false}
          spellCheck={false}
          onFocus={() => setAnywhere(false)}
          onChangeText={(text) => {
            begin();
            setPlace(text);
          }}
          style={quiet}
        />
        {isLooking && (
          <ActivityIndicator
            size="small"
            color={$grayText}
            accessibilityLabel="Looking for the place"
            style={styles.looking}
          />
        )}
      </View>
      <QVText style={[styles.label, styles.within, quiet]}>
        {search.distanceWithin}{' '}
        <QVText style={styles.distance}>
          {miles} {search.miles}
        </QVText>
      </QVText>
      <RangeSlider
        values={[miles]}
        onChange={([next = miles]) => setMiles(next)}
        min={SEARCH_MIN_LOCATION_RANGE}
        max={SEARCH_MAX_LOCATION_RANGE}
        labels={[search.distanceWithin]}
        disabled={anywhere}
      />
    </SearchFilterModal>
  );
}

const useStyles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 44,
  },
  label: { flexShrink: 1, lineHeight: 22 },
  within: { marginTop: 8 },
  quiet: { color: '$feedHeaderSecondaryText' },
  distance: { fontFamily: '$fontPrimarySemiBold' },
  looking: { position: 'absolute', right: 16, bottom: 36 },
});

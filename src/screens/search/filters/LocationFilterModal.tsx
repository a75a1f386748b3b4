/*
 * Lets the member choose between "anywhere" and a radius around a typed place. The sheet edits
 * local copies of the filter, and the button either clears the filter or looks up the place's
 * position, and applies the filter only if one is found. As the lookup is asynchronous, a counter
 * in `latestRequestId` tells whether its answer is still wanted: `cancelRequest` and closing the
 * sheet increment it, and an answer with an older number is dropped.
 */
import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, Keyboard, View } from 'react-native';
import { Toggle } from '@/components/forms/choices/Toggle';
import { RangeSlider } from '@/components/forms/slider/RangeSlider';
import { QVTextField } from '@/components/forms/textField/QVTextField';
import { QVText } from '@/components/QVText';
import { constants } from '@/resources/constants';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { findPosition } from '@/services/places/geocoder';
import type { PlaceFilter } from './memberFilters';
import { SearchFilterModal, type FilterModalProps } from './SearchFilterModal';

interface Props extends FilterModalProps {
  /** The applied filter. Undefined for members anywhere. */
  location?: PlaceFilter;
  /** The member's own location, used as the initial value. */
  ownLocation: string;
  onClearLocationFilter: () => void;
  onPressShowResults: (location: PlaceFilter) => void;
}

const { SEARCH_MAX_LOCATION_RANGE, SEARCH_MIN_LOCATION_RANGE } = constants;
const { errors, search, signup } = strings;

/** Filter for members near a place. */
export function LocationFilterModal({
  location,
  ownLocation,
  onClearLocationFilter,
  onPressShowResults,
  ...sheetProps
}: Props) {
  const styles = useStyles();
  const { $grayText } = useStyleVariables();
  const [isAnywhere, setIsAnywhere] = useState(!location);
  // An applied place wins over the member's own location. The latter may be an empty string, and
  // the field then starts empty.
  const [place, setPlace] = useState(location?.place ?? ownLocation);
  const [miles, setMiles] = useState(location?.miles ?? SEARCH_MAX_LOCATION_RANGE);
  const [error, setError] = useState('');
  const [isLocating, setIsLocating] = useState(false);

  /** Incremented to ignore the response to a pending request. */
  const latestRequestId = useRef(0);
  // Doesn't abort the lookup, but makes its answer outdated. As that answer then returns early,
  // the error and the spinner must be reset here.
  const cancelRequest = () => {
    latestRequestId.current++;
    setError('');
    setIsLocating(false);
  };
  // Closing the sheet cancels a pending request.
  const { isVisible } = sheetProps;
  // The cleanup runs when `isVisible` changes and also on unmount, so a late answer can't apply a
  // filter after the member has closed the sheet.
  useEffect(() => {
    const requestIdRef = latestRequestId;
    return () => {
      requestIdRef.current++;
    };
  }, [isVisible]);

  const showResults = async () => {
    if (isAnywhere) {
      onClearLocationFilter();
      return;
    }
    // Must come before the counter is read below. From 0, a first tap makes it 1 and waits; a
    // second tap makes it 2, so the first answer finds 1 instead of 2 and is ignored.
    cancelRequest();
    // A place of only spaces counts as empty and is not looked up.
    if (!place.trim()) {
      setError(errors.notEmpty);
      return;
    }
    const requestId = latestRequestId.current;
    setIsLocating(true);
    // Turning a failure into null keeps it apart from an unknown place, so that each gets its own
    // message.
    const position = await findPosition(place.trim()).catch(() => null);
    // Has to precede the state changes: an outdated answer would otherwise hide the spinner of a
    // newer request.
    if (requestId !== latestRequestId.current) return;
    setIsLocating(false);
    // `position` is null if the request failed, and undefined if there is no such place.
    if (position) onPressShowResults({ place, position, miles });
    else setError(position === null ? errors.itsBeingShyTryAgain : errors.locationGPS);
  };

  // Only grays the texts. The place field stays usable, because focusing it is a way to switch
  // "anywhere" off, while the slider is really disabled.
  const disabledStyle = isAnywhere && styles.disabled;
  return (
    <SearchFilterModal
      {...sheetProps}
      title={search.location}
      onPressDone={() => void showResults()}
    >
      <View style={styles.row}>
        <QVText style={styles.label}>{search.anywhere}</QVText>
        <Toggle
          label={search.anywhere}
          on={isAnywhere}
          onChange={(on) => {
            Keyboard.dismiss();
            cancelRequest();
            setIsAnywhere(on);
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
          onFocus={() => setIsAnywhere(false)}
          onChangeText={(text) => {
            // The pending lookup is for the old text, and so is any error shown.
            cancelRequest();
            setPlace(text);
          }}
          style={disabledStyle}
        />
        {isLocating && (
          <ActivityIndicator
            size="small"
            color={$grayText}
            accessibilityLabel="Looking for the place"
            style={styles.spinner}
          />
        )}
      </View>
      <QVText style={[styles.label, styles.within, disabledStyle]}>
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
        disabled={isAnywhere}
      />
    </SearchFilterModal>
  );
}

/**
 * The spinner is positioned absolutely, so the sheet's layout doesn't jump when it appears.
 */
const useStyles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 44,
  },
  label: { flexShrink: 1, lineHeight: 22 },
  within: { marginTop: 8 },
  disabled: { color: '$feedHeaderSecondaryText' },
  distance: { fontFamily: '$fontPrimarySemiBold' },
  spinner: { position: 'absolute', right: 16, bottom: 36 },
});

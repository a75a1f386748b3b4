import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { MissingOptions } from '@/components/forms/choices/MissingOptions';
import { FormValidation } from '@/components/forms/FormValidation';
import {
  getCountryCode,
  getPostalCode,
  type GeocodeResult,
} from '@/components/forms/geocodeHelpers';
import { fieldKinds } from '@/components/forms/textField/fieldKinds';
import { QVTextField } from '@/components/forms/textField/QVTextField';
import { QVText } from '@/components/QVText';
import { requestLocationPermission } from '@/platform/permissions';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { isAndroid } from '@/resources/device';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { geocodeCurrentPosition, usTerritoryCodes } from '@/services/places/geocoder';
import { useAppSelector, type ProfileEdits } from '@/store';
import { QuestionPage } from '../base/QuestionPage';
import { useAnswer } from '../base/useAnswer';
import { useQuestionStep } from '../base/useQuestion';
import type { Country } from './country';
import { CountryField } from './CountryField';
import { isZipCode, useZipCode } from './useZipCode';

const { LOCATION_INPUT_REF, US_COUNTRY_CODE } = constants;

const countriesWithZipCodes = [US_COUNTRY_CODE, ...usTerritoryCodes];

/** The page's opening animation has ended after this time. */
const OPENING_MS = 500;

export function SignUpLocationContainer() {
  const styles = useStyles();
  const navigation = useNavigation();
  const countries = useAppSelector(({ user }) => user.auth.countryOptions) ?? [];
  const { questionnaire } = useQuestionStep();
  const [storedAnswer] = useAnswer('location', 'countryCode', 'countryName', 'zipCode');
  /** Undefined until the member selects a country on this page. */
  const [selectedCountry, setSelectedCountry] = useState<Country>();
  const country = selectedCountry ?? {
    code: storedAnswer.countryCode,
    name: storedAnswer.countryName,
  };
  const isAmerican = country.code === US_COUNTRY_CODE;
  const { zipCode, lookUpError, changeZipCode, validate } = useZipCode(storedAnswer.zipCode || '');
  const [isEdited, setIsEdited] = useState(false);
  const editCount = useRef(0);
  const [areErrorsVisible, setAreErrorsVisible] = useState(false);
  const [isLocating, setIsLocating] = useState(false);
  const [locatedZipCode, setLocatedZipCode] = useState('');

  // A stored answer is complete even without a ZIP code, until the member changes it.
  const isComplete = isEdited
    ? country.name !== '' && (!isAmerican || isZipCode(zipCode))
    : country.code !== '';
  const errors = areErrorsVisible
    ? FormValidation.validateFormData({ country: country.name, [LOCATION_INPUT_REF]: zipCode })
    : {};

  const markEdited = () => {
    setIsEdited(true);
    editCount.current += 1;
    setAreErrorsVisible(false);
  };
  const editZipCode = (text: string) => {
    markEdited();
    changeZipCode(text);
  };
  const changeCountry = (newCountry: Country) => {
    markEdited();
    setSelectedCountry(newCountry);
    if (newCountry.code !== US_COUNTRY_CODE) changeZipCode('');
  };

  // Older records contain the ZIP code in `location`. Moves it to the ZIP code field, which then looks it up.
  const applyStoredZipCode = useEffectEvent(() => {
    const { location, zipCode: storedZipCode } = storedAnswer;
    if (!isEdited && !storedZipCode && isZipCode(location)) editZipCode(location);
  });
  useEffect(() => {
    const timer = setTimeout(() => applyStoredZipCode(), OPENING_MS);
    return () => clearTimeout(timer);
  }, []);

  const locate = async () => {
    if (isAndroid && !(await requestLocationPermission())) return; // elsewhere, reading the position asks for the permission
    setIsLocating(true);
    // Finding the position may take 20 seconds. It doesn't matter any more if the member has answered or left the page meanwhile.
    const initialEditCount = editCount.current;
    const isOutdated = () => editCount.current !== initialEditCount || !navigation.isFocused();
    try {
      const results = await geocodeCurrentPosition<GeocodeResult>();
      const hasZipCode = countriesWithZipCodes.includes(getCountryCode(results) ?? '');
      const foundZipCode = hasZipCode && getPostalCode(results);
      if (!foundZipCode) throw new Error('There is no ZIP code for this position');
      if (isOutdated()) return;
      setLocatedZipCode(foundZipCode);
      editZipCode(foundZipCode);
    } catch {
      const { errors: texts, labels } = strings;
      if (!isOutdated()) void QVAlerts.showAlert(texts.locationGPS, labels.tryAgain);
    } finally {
      setIsLocating(false);
    }
  };

  const answer = async (): Promise<ProfileEdits | undefined> => {
    const isZipCodeValid = isAmerican && (await validate());
    // Once the member has seen the error, they can continue without this ZIP code: the look-up may be down, or not know it. In the
    // profile editor, closing the page would look as if the ZIP code had been changed.
    const canContinue = lookUpError !== '' && questionnaire !== 'edit';
    if (isAmerican && !isZipCodeValid && !canContinue) return undefined;
    // Selecting a country replaces the stored location. Otherwise, the member can only have changed the ZIP code.
    const newZipCode = isZipCodeValid ? zipCode : selectedCountry ? null : storedAnswer.zipCode;
    return {
      zipCode: newZipCode,
      location:
        (selectedCountry ? selectedCountry.name : storedAnswer.location) ||
        newZipCode ||
        country.name,
      countryCode: country.code,
      countryName: country.name,
    };
  };

  return (
    <QuestionPage
      title={strings.signup.locationFormNavTitle}
      heading={strings.signup.whereYouCallHome}
      headingTestId={testIds.PROFILE_LOCATION_QUESTION}
      answer={answer}
      validationError={!isComplete}
      onIncompleteSubmit={() => setAreErrorsVisible(true)}
      analytics={{
        screenView: analyticsEvents.LOCATION_SCREEN,
        event: analyticsEvents.ONBOARDING.LOCATION,
      }}
      finishText={strings.nav.done}
    >
      {countries.length === 0 ? (
        <MissingOptions />
      ) : (
        <CountryField
          country={country}
          countries={countries}
          error={errors.country}
          onChange={changeCountry}
        />
      )}
      {isAmerican && (
        <QVTextField
          {...fieldKinds.zipCode}
          label={strings.signup.enterZipCode}
          altLabel={strings.signup.zipCode}
          value={zipCode}
          error={lookUpError || errors[LOCATION_INPUT_REF]}
          returnKeyType="next"
          onChangeText={editZipCode}
          isLocation
          isLocationSet={zipCode !== '' && zipCode === locatedZipCode}
          animateLocation={isLocating}
          onLocationPress={() => void locate()}
          {...qvTestID(testIds.PROFILE_LOCATION_ZIPCODE)}
        />
      )}
      <QVText style={styles.reason}>{strings.signup.locationReason}</QVText>
    </QuestionPage>
  );
}

const useStyles = createStyles({
  reason: { marginTop: 12, lineHeight: 22, color: '$feedHeaderSecondaryText' },
});

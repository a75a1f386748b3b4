import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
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
import { placeHere } from '@/services/places/geocoder';
import { useAppSelector, type ProfileEdits } from '@/store';
import { QuestionPage } from '../base/QuestionPage';
import { useAnswer } from '../base/useAnswer';
import type { Country } from './country';
import { CountryField } from './CountryField';
import { isZipCode, useZipCode } from './useZipCode';

const { LOCATION_INPUT_REF, US_COUNTRY_CODE } = constants;

/** The page has come in by then. */
const DELAY = 500;

export function SignUpLocationContainer() {
  const styles = useStyles();
  const navigation = useNavigation();
  const countries = useAppSelector(({ user }) => user.auth.countryOptions) ?? [];
  const [stored] = useAnswer('location', 'countryCode', 'countryName', 'zipCode');
  /** Once one is chosen here. */
  const [chosen, setChosen] = useState<Country>();
  const country = chosen ?? { code: stored.countryCode, name: stored.countryName };
  const isAmerican = country.code === US_COUNTRY_CODE;
  const { zipCode, refusal, change, confirm } = useZipCode(stored.zipCode || '');
  const [isTouched, setIsTouched] = useState(false);
  /** The member wanted to go on too early. */
  const [isTold, setIsTold] = useState(false);
  const [isLocating, setIsLocating] = useState(false);
  const [located, setLocated] = useState('');

  const isFilled = isTouched
    ? country.name !== '' && (!isAmerican || isZipCode(zipCode))
    : country.code !== '';
  const errors = isTold
    ? FormValidation.validateFormData({ country: country.name, [LOCATION_INPUT_REF]: zipCode })
    : {};

  const startAnew = () => {
    setIsTouched(true);
    setIsTold(false);
  };
  const changeZipCode = (text: string) => {
    startAnew();
    change(text);
  };
  const changeCountry = (next: Country) => {
    startAnew();
    setChosen(next);
    if (next.code !== US_COUNTRY_CODE) change('');
  };

  // Older records hold the code as the place.
  const takeStoredCode = useEffectEvent(() => {
    if (!isTouched && isZipCode(stored.location)) changeZipCode(stored.location);
  });
  useEffect(() => {
    const timer = setTimeout(() => takeStoredCode(), DELAY);
    return () => clearTimeout(timer);
  }, []);

  const locate = async () => {
    if (isAndroid && !(await requestLocationPermission())) return;
    setIsLocating(true);
    try {
      const results = await placeHere<GeocodeResult>();
      const found = getCountryCode(results) === US_COUNTRY_CODE && getPostalCode(results);
      if (!found) throw new Error('There is no ZIP code for this position');
      setLocated(found);
      changeZipCode(found);
    } catch {
      const { errors: texts, labels } = strings;
      if (navigation.isFocused()) void QVAlerts.showAlert(texts.locationGPS, labels.tryAgain);
    } finally {
      setIsLocating(false);
    }
  };

  const answer = async (): Promise<ProfileEdits | undefined> => {
    if (isAmerican && !(await confirm())) return undefined;
    return {
      zipCode: isAmerican ? zipCode : chosen ? null : stored.zipCode,
      location: (chosen ? chosen.name : stored.location) || zipCode || country.name,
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
      missing={!isFilled}
      onPressIncomplete={() => setIsTold(true)}
      reports={{
        screenView: analyticsEvents.LOCATION_SCREEN,
        event: analyticsEvents.ONBOARDING.LOCATION,
      }}
      endText={strings.nav.done}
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
          error={refusal || errors[LOCATION_INPUT_REF]}
          returnKeyType="next"
          onChangeText={changeZipCode}
          isLocation
          isLocationSet={zipCode !== '' && zipCode === located}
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

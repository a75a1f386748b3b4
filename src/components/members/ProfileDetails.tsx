/*
 * Shows a name, then a line with age and location, then up to two lines about the diagnosis,
 * leaving out lines without content. Age and diagnosis year are formatted on the first render and
 * kept, while the other values follow the props. To show another member, the parent therefore has
 * to mount a new instance, for example with a new key.
 */
import { useState } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { profileConfig } from '@/config/profileConfig';
import { dateStringToDateObject, getAgeFromDate } from '@/lib/dates';
import type { MemberProfile } from '@/lib/memberRecords';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { QVText } from '../QVText';

/**
 * Settings may be missing or incomplete, which hides the location.
 */
type MemberDetails = Pick<
  MemberProfile,
  'displayName' | 'birthDate' | 'location' | 'diseaseType' | 'yearDiagnosed'
> & { settings?: Partial<MemberProfile['settings']> };

type Props = {
  user: MemberDetails;
  alignment?: 'center' | 'left';
  /** Shows the age as a number only. */
  abbreviatedAge?: boolean;
  style?: StyleProp<ViewStyle>;
};

const texts = strings.profile;

/**
 * Returns an empty string for an unknown age, so the caller can join and test the result without
 * null checks.
 */
function formatAge(birthDate: string | null | undefined, isShort: boolean): string {
  const years = birthDate ? getAgeFromDate(dateStringToDateObject(birthDate)) : 0;
  // Also catches NaN from a date that can't be read, as well as zero and negative ages.
  if (!(years > 0)) return '';
  return isShort ? String(years) : `${years} ${texts.yearsOld}`;
}

/** A member's name, age, location and diagnosis. */
export function ProfileDetails({
  user,
  alignment = 'center',
  abbreviatedAge = false,
  style,
}: Props) {
  const styles = useStyles();
  const { fields } = profileConfig;
  const { displayName, birthDate, yearDiagnosed, diseaseType, location, settings } = user;
  // Formatted once, because a mounted card always shows the same member.
  const [age] = useState(() => formatAge(birthDate, abbreviatedAge));
  const [diagnosisText] = useState(() =>
    yearDiagnosed ? `${texts.diagnosedIn} ${yearDiagnosed}` : '',
  );

  // Needs the member's consent in the settings as well as a value. The separator is part of the
  // text: an age of 34 and Leeds give "34  |  Leeds".
  const locationText = settings?.showLocation && location ? `  |  ${location}` : '';
  // Each line needs its field switched on in the profile config and a value from the member. Empty
  // entries are filtered out, so they leave no blank line, and the texts then serve as keys.
  const conditions = [
    fields.diseaseType && diseaseType ? texts.diseaseTypePrefix + diseaseType : '',
    fields.diagnosedDate ? diagnosisText : '',
  ].filter(Boolean);
  const align = alignment === 'center' && styles.centered;
  return (
    <View style={style}>
      <QVText style={[styles.name, align]}>{displayName}</QVText>
      {age + locationText !== '' && (
        <QVText style={[styles.line, align]}>{age + locationText}</QVText>
      )}
      {conditions.map((condition) => (
        <QVText key={condition} style={[styles.line, align]}>
          {condition}
        </QVText>
      ))}
    </View>
  );
}

/**
 * Left is the default of the text, so centred is the one alignment with a style.
 */
const useStyles = createStyles({
  name: { fontFamily: '$fontTitle', fontSize: 22, lineHeight: 28 },
  line: { marginTop: 2, lineHeight: 22, color: '$feedHeaderSecondaryText' },
  centered: { textAlign: 'center' },
});

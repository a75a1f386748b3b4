import { formatPathology } from '@/components/profile/memberAnswers';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import type { UserState } from '@/store';

const { dontKnow, no, yes } = strings.labels;

/** Null and undefined mean that there is no answer. */
export const yesOrNo = (answer: boolean | null | undefined): string =>
  answer === true ? yes : answer === false ? no : '';

/** Only `false` means "I don't know". Undefined means that there is no answer. */
export const pathologyText = (profile: UserState): string =>
  profile.pathology1Answered === false ? dontKnow : formatPathology(profile);

export function diagnosisText({ yearDiagnosed: year, monthDiagnosed: month }: UserState): string {
  if (year === null) return strings.signup.notDiagnosedYet;
  return month ? `${month} / ${year}` : (year ?? '');
}

export const therapyText = ({ altTherapy, altTherapyText }: UserState): string =>
  (altTherapy && altTherapyText) || yesOrNo(altTherapy);

export const childrenText = ({ hasChildren, childrenAge }: UserState): string =>
  hasChildren && childrenAge ? `${yes}, ${childrenAge}` : yesOrNo(hasChildren);

export const medicationsText = ({ selectedMedications, medications }: UserState): string =>
  Object.keys(selectedMedications)[0] === constants.NONE_OPTION ? 'None' : medications.join(',\n');

/** Returns where the member lives. Outside the United States, that is only the country. */
export const placeText = ({ countryCode, countryName, location, zipCode }: UserState): string =>
  isAbroad({ countryCode }) ? countryName : zipCode || location || countryName;

/** Records without a country belong to members in the United States. */
export const isAbroad = ({ countryCode }: Pick<UserState, 'countryCode'>): boolean =>
  Boolean(countryCode) && countryCode !== constants.US_COUNTRY_CODE;

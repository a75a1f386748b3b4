import { pathologyResults } from '@/components/profile/memberAnswers';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import type { UserState } from '@/store';

const { dontKnow, no, yes } = strings.labels;

/** Null and undefined are no answer. */
export const yesOrNo = (answer: boolean | null | undefined): string =>
  answer === true ? yes : answer === false ? no : '';

/** An answer that was never given isn't "I don’t know". */
export const pathologyText = (profile: UserState): string =>
  profile.pathology1Answered === false ? dontKnow : pathologyResults(profile);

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

/** Where the member lives. Abroad only the country is known. */
export const placeText = ({ countryCode, countryName, location, zipCode }: UserState): string =>
  isAbroad({ countryCode }) ? countryName : zipCode || location || countryName;

/** Records without a country are of members in the United States. */
export const isAbroad = ({ countryCode }: Pick<UserState, 'countryCode'>): boolean =>
  Boolean(countryCode) && countryCode !== constants.US_COUNTRY_CODE;

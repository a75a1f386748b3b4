import { screens } from '@/config/screens';
import { numberFormatter } from '@/lib/texts';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import type { ProfileOption } from '@/store';

const { DISEASE_TYPE_NOTE, MS_TYPE_NOTE } = constants;

const isNote = ({ code }: ProfileOption) => code === DISEASE_TYPE_NOTE || code === MS_TYPE_NOTE;

/** The list of the back end also holds the text that stands below the options. */
export const splitDiseaseTypes = (list: readonly ProfileOption[]) => ({
  options: list.filter((option) => !isNote(option)),
  disclaimer: list.findLast(isNote)?.text ?? '',
});

export const isCaregiver = (code: string): boolean =>
  code.includes(constants.DISEASE_TYPE_CAREGIVER_CODE);

/** "13k members have DCIS". A blank where there is nobody to count, or too few. */
export function membersWith({ code, text, numberOfUsers = 0 }: ProfileOption): string {
  const isCounted = code !== constants.DISEASE_TYPE_NOT_SURE_CODE;
  if (!isCounted || numberOfUsers < screens.diseaseTypeMinimumNumberOfUsers) return ' ';
  const { diseaseOptionUnsureSubtext, diseaseOptionSubtext } = strings.signup;
  const verb =
    code === constants.DISEASE_TYPE_UNSTAGED_CODE
      ? diseaseOptionUnsureSubtext
      : diseaseOptionSubtext;
  const [, shortName = text] = /\(([^)]+)\)/.exec(text) ?? [];
  return `${numberFormatter(numberOfUsers)} ${verb} ${shortName}`;
}

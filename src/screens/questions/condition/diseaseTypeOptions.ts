import { screens } from '@/config/screens';
import { numberFormatter } from '@/lib/texts';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import type { ProfileOption } from '@/store';

const { DISEASE_TYPE_NOTE, MS_TYPE_NOTE } = constants;

const isDisclaimer = ({ code }: ProfileOption) =>
  code === DISEASE_TYPE_NOTE || code === MS_TYPE_NOTE;

/** Separates the options from the disclaimer, which the back end sends in the same list. */
export const splitDiseaseTypes = (list: readonly ProfileOption[]) => ({
  options: list.filter((option) => !isDisclaimer(option)),
  disclaimer: list.findLast(isDisclaimer)?.text ?? '',
});

export const isCaregiver = (code: string): boolean =>
  code.includes(constants.DISEASE_TYPE_CAREGIVER_CODE);

/**
 * Returns a text like "13k members have DCIS". For "not sure" and for options with too few members, returns a blank, which takes up
 * the same space.
 */
export function getMemberCountText({ code, text, numberOfUsers = 0 }: ProfileOption): string {
  const isCounted = code !== constants.DISEASE_TYPE_NOT_SURE_CODE;
  if (!isCounted || numberOfUsers < screens.diseaseTypeMinimumNumberOfUsers) return ' ';
  const { diseaseOptionUnsureSubtext, diseaseOptionSubtext } = strings.signup;
  const verb =
    code === constants.DISEASE_TYPE_UNSTAGED_CODE
      ? diseaseOptionUnsureSubtext
      : diseaseOptionSubtext;
  // "Ductal carcinoma in situ (DCIS)" becomes "DCIS".
  const [, shortName = text] = /\(([^)]+)\)/.exec(text) ?? [];
  return `${numberFormatter(numberOfUsers)} ${verb} ${shortName}`;
}

import { FormValidation, type FormFieldErrors } from '@/components/forms/FormValidation';
import { screens } from '@/config/screens';
import { constants } from '@/resources/constants';
import type { UserState } from '@/store';
import type { DateField } from './DiagnosisFields';

type Diagnosis = Pick<UserState, DateField>;

const { YEAR_DIAGNOSED_INPUT_REF, MONTH_DIAGNOSED_INPUT_REF } = constants;

/** Whether both fields are empty. A year of null is an answer: "not diagnosed yet". */
export const isUnanswered = ({ yearDiagnosed, monthDiagnosed }: Diagnosis): boolean =>
  yearDiagnosed !== null && !yearDiagnosed && !monthDiagnosed;

/** Returns an error message for each invalid field. "Not diagnosed yet" is valid, and so is no answer to an optional question. */
export function getDiagnosisErrors(
  diagnosis: Diagnosis,
  isRequired: boolean,
): Partial<Record<DateField, string>> {
  const { yearDiagnosed, monthDiagnosed } = diagnosis;
  if (yearDiagnosed === null || (isUnanswered(diagnosis) && !isRequired)) return {};
  const errors: FormFieldErrors = FormValidation.validateFormData({
    [YEAR_DIAGNOSED_INPUT_REF]: yearDiagnosed,
    ...(screens.diagnosisMonth && { [MONTH_DIAGNOSED_INPUT_REF]: monthDiagnosed }),
  });
  return {
    yearDiagnosed: errors[YEAR_DIAGNOSED_INPUT_REF],
    monthDiagnosed: errors[MONTH_DIAGNOSED_INPUT_REF],
  };
}

import { useState } from 'react';
import { getLatestAnswers } from '@/services/questions/profileEdits';
import type { ProfileEdits, UserState } from '@/store';
import { useQuestionStep } from './useQuestion';

/** State with the member's current answer: the given fields of their profile. It is stored when the member continues. */
export function useAnswer<Field extends keyof ProfileEdits>(...fields: Field[]) {
  const { questionnaire } = useQuestionStep();
  return useState(() => {
    const answers = getLatestAnswers(questionnaire);
    return Object.fromEntries(fields.map((field) => [field, answers[field]])) as Pick<
      UserState,
      Field
    >;
  });
}

import { useState } from 'react';
import { getLatestAnswers } from '@/services/questions/profileEdits';
import type { ProfileEdits, UserState } from '@/store';
import { useQuestionStep } from './useQuestion';

/** Local state with the current answer: the given fields of the member's profile. Pass it to `useQuestion`, which stores it. */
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

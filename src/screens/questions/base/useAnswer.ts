import { useState } from 'react';
import { answersSoFar } from '@/services/questions/profileEdits';
import type { ProfileEdits, UserState } from '@/store';
import { useQuestionStep } from './useQuestion';

/** The fields that a question fills, as it finds them. What is changed here is kept once the member goes on. */
export function useAnswer<Field extends keyof ProfileEdits>(...fields: Field[]) {
  const { run } = useQuestionStep();
  return useState(() => {
    const answers = answersSoFar(run);
    return Object.fromEntries(fields.map((field) => [field, answers[field]])) as Pick<
      UserState,
      Field
    >;
  });
}

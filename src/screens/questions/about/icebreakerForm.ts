import type { ProfileOption, UserState } from '@/store';
/** The icebreaker question that the member has chosen for their profile. */
type ChosenIcebreaker = Pick<
  UserState,
  'question' | 'questionText' | 'questionCode' | 'questionCodeInactive'
>;

/** State of the icebreaker question's form. */
export type FormState = {
  /** A question that the member has written in the text field. */
  customQuestion: string;
  /** Text of the question that was selected or saved last. Writing a custom question doesn't change it. */
  text: string;
  /** "" for a question that the member has written. An option that is no longer offered keeps its code. */
  code: string;
  /** Whether the stored question was an option that is no longer offered. */
  isInactive: boolean;
};

/** Returns the initial state. A question that isn't an available option, such as the member's own, is in the text field. */
export function toFormState({
  question,
  questionCode,
  questionCodeInactive,
}: ChosenIcebreaker): FormState {
  const isCustom = questionCodeInactive || !questionCode;
  return {
    customQuestion: isCustom ? question : '',
    text: question,
    code: questionCode,
    isInactive: questionCodeInactive,
  };
}

export const withOption = ({ code, text }: ProfileOption): FormState => ({
  customQuestion: '',
  text,
  code,
  isInactive: false,
});

/**
 * Leaves the earlier question in `text`. If the member then empties the text field, `toChosenIcebreaker` returns the earlier
 * question again. This can only be saved where the question is optional.
 */
export const withCustomQuestion = (previous: FormState, newQuestion: string): FormState => ({
  ...previous,
  customQuestion: newQuestion,
  code: '',
});

/** Whether there is a question. If the text field was used since an option was selected, only its text counts. */
export const hasQuestion = ({ customQuestion, text }: FormState, wasFieldUsed: boolean): boolean =>
  customQuestion !== '' || (!wasFieldUsed && text !== '');

export const toChosenIcebreaker = ({
  customQuestion,
  text,
  code,
  isInactive,
}: FormState): ChosenIcebreaker => ({
  question: customQuestion || text,
  questionText: text,
  questionCode: code,
  questionCodeInactive: isInactive,
});

import type { ProfileOption, UserState } from '@/store';

type IcebreakerAnswer = Pick<
  UserState,
  'question' | 'questionText' | 'questionCode' | 'questionCodeInactive'
>;

/** State of the icebreaker question's form. */
export type FormState = {
  /** A question that the member has written in the text field. */
  customQuestion: string;
  /** Text of the selected option, or of the previous question. */
  text: string;
  /** "" if the question isn't one of the options. */
  code: string;
  /** Whether the selected question is no longer one of the options. */
  isInactive: boolean;
};

/** Returns the initial state. A question that isn't an available option, such as the member's own, is in the text field. */
export function toFormState({
  question,
  questionCode,
  questionCodeInactive,
}: IcebreakerAnswer): FormState {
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

/** Keeps the previous question in `text`: it is saved if the text field is empty in the end. */
export const withCustomQuestion = (previous: FormState, newQuestion: string): FormState => ({
  ...previous,
  customQuestion: newQuestion,
  code: '',
});

/** Whether there is a question. If the text field was used since an option was selected, only its text counts. */
export const hasQuestion = ({ customQuestion, text }: FormState, wasFieldUsed: boolean): boolean =>
  customQuestion !== '' || (!wasFieldUsed && text !== '');

export const toAnswer = ({
  customQuestion,
  text,
  code,
  isInactive,
}: FormState): IcebreakerAnswer => ({
  question: customQuestion || text,
  questionText: text,
  questionCode: code,
  questionCodeInactive: isInactive,
});

import type { ProfileOption, UserState } from '@/store';

type Stored = Pick<
  UserState,
  'question' | 'questionText' | 'questionCode' | 'questionCodeInactive'
>;

/** State of the icebreaker question's form. */
export type Icebreaker = {
  /** A question that the member has written in the text field. */
  customQuestion: string;
  /** Text of the selected option, or of the previous question. */
  text: string;
  /** "" if the question isn't one of the options. */
  code: string;
  isInactive: boolean;
};

/** The member's own question starts in the text field, an available option as the selected one. */
export function toIcebreaker({ question, questionCode, questionCodeInactive }: Stored): Icebreaker {
  const isOwn = questionCodeInactive || !questionCode;
  return {
    customQuestion: isOwn ? question : '',
    text: question,
    code: questionCode,
    isInactive: questionCodeInactive,
  };
}

export const withOption = ({ code, text }: ProfileOption): Icebreaker => ({
  customQuestion: '',
  text,
  code,
  isInactive: false,
});

/** Keeps the previous question in `text`: it is saved if the field is empty in the end. */
export const withCustomQuestion = (before: Icebreaker, own: string): Icebreaker => ({
  ...before,
  customQuestion: own,
  code: '',
});

/** Whether there is a question. `wasFieldUsed`: since the last selected option, the text field had the focus. */
export const hasQuestion = ({ customQuestion, text }: Icebreaker, wasFieldUsed: boolean): boolean =>
  customQuestion !== '' || (!wasFieldUsed && text !== '');

export const toAnswer = ({ customQuestion, text, code, isInactive }: Icebreaker): Stored => ({
  question: customQuestion || text,
  questionText: text,
  questionCode: code,
  questionCodeInactive: isInactive,
});

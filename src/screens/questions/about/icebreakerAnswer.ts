import type { ProfileOption, UserState } from '@/store';

type Stored = Pick<
  UserState,
  'question' | 'questionText' | 'questionCode' | 'questionCodeInactive'
>;

/** The question that is being chosen or written. */
export type Icebreaker = {
  /** In the field: the member's own words. */
  own: string;
  /** The words of the option chosen last, or of the question that was there before. */
  text: string;
  /** "" for a question that is none of those on offer. */
  code: string;
  isInactive: boolean;
};

/** A question of the member's own starts in the field, and one on offer as the chosen option. */
export function toIcebreaker({ question, questionCode, questionCodeInactive }: Stored): Icebreaker {
  const isOwn = questionCodeInactive || !questionCode;
  return {
    own: isOwn ? question : '',
    text: question,
    code: questionCode,
    isInactive: questionCodeInactive,
  };
}

export const choose = ({ code, text }: ProfileOption): Icebreaker => ({
  own: '',
  text,
  code,
  isInactive: false,
});

/** An emptied field asks nothing, but what was there before isn't forgotten. */
export const write = (before: Icebreaker, own: string): Icebreaker => ({
  ...before,
  own,
  code: '',
});

/** `wasWritten`: the member has been in the field since the last choice. */
export const isAsked = ({ own, text }: Icebreaker, wasWritten: boolean): boolean =>
  own !== '' || (!wasWritten && text !== '');

export const toAnswer = ({ own, text, code, isInactive }: Icebreaker): Stored => ({
  question: own || text,
  questionText: text,
  questionCode: code,
  questionCodeInactive: isInactive,
});

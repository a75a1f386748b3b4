// The service puts these characters around each match. They are private-use characters, so no text contains them.
const START = '\uE000';
const END = '\uE001';

interface TextPart {
  text: string;
  isMatch: boolean;
}

export const highlightMarks = {
  /** Search parameters that make the service use these characters. */
  settings: { highlightPreTag: START, highlightPostTag: END },

  /** Splits a text into matches and the parts between them. Removes the marks. */
  split: (markedText: string): TextPart[] =>
    markedText
      .split(START)
      // Each piece starts with a match, which ends at `END`. Only the first piece contains no match.
      .flatMap((piece, index) => {
        const [match = '', ...rest] = index > 0 ? piece.split(END) : ['', piece];
        return [
          { text: match, isMatch: true },
          { text: rest.join(''), isMatch: false },
        ];
      })
      .filter(({ text }) => text),
};

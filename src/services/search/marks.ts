// The service puts marks around what matches. These two characters belong to no language, so no text has them.
const BEGIN = '\uE000';
const END = '\uE001';

interface Run {
  text: string;
  isMatch: boolean;
}

export const marks = {
  /** Tells the service about them. */
  settings: { highlightPreTag: BEGIN, highlightPostTag: END },

  /** The text in pieces, without its marks. */
  split: (marked: string): Run[] =>
    marked
      .split(BEGIN)
      .flatMap((piece, place) => {
        const [match = '', ...rest] = place > 0 ? piece.split(END) : ['', piece];
        return [
          { text: match, isMatch: true },
          { text: rest.join(''), isMatch: false },
        ];
      })
      .filter(({ text }) => text),
};

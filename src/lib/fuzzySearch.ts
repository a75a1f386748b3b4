/** The fewest letters by which some part of the text differs from the term. */
function distance(term: string, text: string): number {
  // Each entry belongs to the first letters of the term, and a part of the text that ends at the present letter.
  let costs = Array.from({ length: term.length + 1 }, (_, length) => length);
  let least = term.length;
  for (const letter of text) {
    const next = [0];
    for (let length = 1; length < costs.length; length += 1) {
      const replaced = costs[length - 1]! + Number(term[length - 1] !== letter);
      next.push(Math.min(replaced, costs[length]! + 1, next[length - 1]! + 1));
    }
    costs = next;
    least = Math.min(least, costs[term.length]!);
  }
  return least;
}

/** So many letters of ten may be wrong. */
const TOLERANCE = 0.34;

const plain = (text: string) =>
  text
    .normalize('NFD')
    .replace(/\p{Diacritic}/gu, '')
    .toLowerCase();

/** Finds records by a text that may be spelt wrongly, the best match first. */
export function createFuzzySearch<Item>(items: readonly Item[], textOf: (item: Item) => string) {
  const index = items.map((item) => ({ item, text: plain(textOf(item)) }));
  return (search: string): Item[] => {
    const term = plain(search.trim());
    if (!term) return [...items];
    return index
      .map(({ item, text }) => ({ item, place: text.indexOf(term), cost: distance(term, text) }))
      .filter(({ cost }) => cost <= term.length * TOLERANCE)
      .sort((a, b) => a.cost - b.cost || a.place - b.place)
      .map(({ item }) => item);
  };
}

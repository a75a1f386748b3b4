/** Returns the smallest edit distance between the term and any part of the text. */
function distance(term: string, text: string): number {
  // costs[n]: smallest edit distance between the first n letters of the term and any part of the text that ends at the current
  // letter.
  let costs = Array.from({ length: term.length + 1 }, (_, n) => n);
  let minCost = term.length;
  for (const letter of text) {
    const nextCosts = [0];
    for (let n = 1; n < costs.length; n += 1) {
      const replaceCost = costs[n - 1]! + Number(term[n - 1] !== letter);
      nextCosts.push(Math.min(replaceCost, costs[n]! + 1, nextCosts[n - 1]! + 1));
    }
    costs = nextCosts;
    minCost = Math.min(minCost, costs[term.length]!);
  }
  return minCost;
}

/** Maximum edit distance, relative to the length of the search term. */
const MAX_ERROR_RATE = 0.34;

const normalize = (text: string) =>
  text
    .normalize('NFD')
    .replace(/\p{Diacritic}/gu, '')
    .toLowerCase();

/** Returns a search function that tolerates typos and lists the best matches first. */
export function createFuzzySearch<Item>(items: readonly Item[], getText: (item: Item) => string) {
  const entries = items.map((item) => ({ item, text: normalize(getText(item)) }));
  return (query: string): Item[] => {
    const term = normalize(query.trim());
    if (!term) return [...items];
    return entries
      .map(({ item, text }) => ({
        item,
        matchIndex: text.indexOf(term),
        cost: distance(term, text),
      }))
      .filter(({ cost }) => cost <= term.length * MAX_ERROR_RATE)
      .sort((a, b) => a.cost - b.cost || a.matchIndex - b.matchIndex)
      .map(({ item }) => item);
  };
}

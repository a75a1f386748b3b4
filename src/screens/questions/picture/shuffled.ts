/** The same entries in a random order. */
export function shuffled<Entry>(list: readonly Entry[]): Entry[] {
  const places = list.map((entry) => ({ entry, place: Math.random() }));
  return places.sort((a, b) => a.place - b.place).map(({ entry }) => entry);
}

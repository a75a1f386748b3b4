/*
 * Checks which names a search finds, and in which order.
 */
import { createFuzzySearch } from './fuzzySearch';

const names = ['Anastrozole', 'Letrozole', 'Paclitaxel', 'Docetaxel', 'Tamoxifen'];
const search = createFuzzySearch(names, (name) => name);

// "letrozol" may have 8 × 0.34 = 2.72 errors, so "Anastrozole" matches with two.
test.each([
  ['', names],
  ['tamox', ['Tamoxifen']],
  ['TAMOXYFEN', ['Tamoxifen']],
  ['letrozol', ['Letrozole', 'Anastrozole']],
  ['taxel', ['Docetaxel', 'Paclitaxel']],
  ['aspirin', []],
])('finds "%s"', (term, found) => {
  expect(search(term)).toEqual(found);
});

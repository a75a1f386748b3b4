/*
 * Checks small helpers from several modules. One table compares results with expected values; the
 * sorting, profile and article helpers have tests of their own. The table's calls run while the
 * tests are being collected, so a helper that throws there stops the file, not just its row.
 */
import { QVConfig } from '@/config/QVConfig';
import { appendUrlParam, fastImageNormalizedSource } from './urls';
import { dateStringToDateObject } from './dates';
import { convertDiscoverArticleData } from './discoverItems';
import { sortByDisplayOrder } from './lists';
import { profileDiff } from './profileDiff';
import { convertToTimeString, kFormatter, numberFormatter } from './texts';

// 999_999 stays in thousands although it rounds up to a full million.
test.each([
  [numberFormatter(1500), '2k'],
  [numberFormatter(999_999), '1000k'],
  [numberFormatter(1_000_000, 1), '1M'],
  [numberFormatter(1500, 2), '1.5k'],
  [numberFormatter(-5), '-5'],
  [kFormatter(999), 999],
  [kFormatter(12_345), '12.3k'],
  [convertToTimeString(59), '00:59'],
  [convertToTimeString(3600), '01:00:00'],
  [appendUrlParam('https://a.b/c#d', 'x', 'y z'), 'https://a.b/c?x=y%20z#d'],
  [appendUrlParam('https://a.b/?x=1&y=2', 'x', '3'), 'https://a.b/?x=3&y=2'],
  [fastImageNormalizedSource('picture.png'), null],
  [dateStringToDateObject('1980-07-04').getDate(), 4],
])('%s is %s', (got, expected) => {
  // `toBe` also compares the type: `kFormatter(999)` has to return the number, not a string.
  expect(got).toBe(expected);
});

test('sorts by display order, starting with entries that have none', () => {
  const list = [{ displayOrder: '10' }, { displayOrder: 2 }, {}];
  expect(sortByDisplayOrder(list)).toEqual([{}, { displayOrder: 2 }, { displayOrder: '10' }]);
});

test('returns the changed answers without their codes', () => {
  const changes = profileDiff(
    { aboutMe: 'Hi', genderCode: 'b', topics: { a: 'A', b: 'B' } },
    { aboutMe: 'Hi', genderCode: 'a', topics: { a: 'A' }, gone: 1 },
  );
  // `genderCode` differs too but is dropped as a code, and of `topics` only the added entry
  // remains. `gone`, which only the second record has, isn't reported.
  expect(changes).toEqual({ topics: { b: 'B' } });
});

test('converts articles and podcasts', () => {
  const site = QVConfig.get('kindrelWebUrl');
  const item = { title: 'T', link: `${site}/c?hideHeader=0`, foreign_id: 'article:123' };
  const podcast = { type: 'podcast', id: 'p', foreign_id: 'odd', link: 'https://a.b/p.mp3' };
  const playback = {
    currentTime: 5,
    playedTwentyFivePercent: true,
    playedFiftyPercent: false,
    playedSeventyFivePercent: false,
  };
  const [article, convertedPodcast] = convertDiscoverArticleData(
    [item, podcast],
    { played: { 'https://a.b/p.mp3': playback } },
    { diseaseTypeCode: 'x-1' },
  );
  // The existing `hideHeader=0` is replaced, not repeated.
  expect(article).toMatchObject({ id: '123', link: `${site}/c?hideHeader=1&appD=vdr_x-1` });
  // Playback is looked up by link, and only the podcast's link has an entry.
  expect(article).not.toHaveProperty('currentTime');
  expect(convertedPodcast).toMatchObject({ id: 'p', link: 'https://a.b/p.mp3', ...playback });
});

/*
 * Runs a table of history moves through `classifyPopState` and compares each verdict with the
 * expected one. A row gives the entry that was left, the entry that was reached and whatever else
 * is known about the move. The shared entries differ in depth and overlay number, from which the
 * classifier tells a page change from an overlay change.
 */
import { classifyPopState } from './popState';

const page = { depth: 3 };
const previousPage = { depth: 2 };
/**
 * One step back from here to `page` lowers `over` from 1 to 0, so both count as the same page.
 * From `page` to `previousPage`, `over` would have to become -1.
 */
const withSheet = { depth: 4, over: 1 };
const withAlertOnSheet = { depth: 5, over: 2 };

type PopState = Parameters<typeof classifyPopState>[0];
const cases: [
  string,
  Omit<PopState, 'openOverlayCount'> & { openOverlayCount?: number },
  string,
][] = [
  ['Back to the previous page', { from: page, to: previousPage }, 'navigate'],
  ['Forward to the next page', { from: previousPage, to: page }, 'navigate'],
  ['Back from a sheet', { from: withSheet, to: page, openOverlayCount: 1 }, 'closeOverlays'],
  [
    'Back over an alert and the sheet below it',
    { from: withAlertOnSheet, to: page, openOverlayCount: 2 },
    'closeOverlays',
  ],
  ['Back from a sheet that has just closed', { from: withSheet, to: page }, 'skipClosedOverlay'],
  ['Forward to a sheet that has closed', { from: page, to: withSheet }, 'closeOverlays'],
  [
    'Back from an alert that opened without a tap',
    { from: page, to: previousPage, openOverlayCount: 1, lacksEntry: true },
    'returnToOverlay',
  ],
  [
    'Back to another member’s page',
    { from: page, to: previousPage, isForeign: true },
    'leaveForeignPages',
  ],
  [
    'Back to another member’s page from an alert that opened without a tap',
    { from: page, to: previousPage, openOverlayCount: 1, lacksEntry: true, isForeign: true },
    'leaveForeignPages',
  ],
  ['the navigation’s own move', { from: page, to: previousPage, reason: 'navigation' }, 'navigate'],
  [
    'the entry of a closed sheet being dropped',
    { from: withSheet, to: page, reason: 'tidy' },
    'ignore',
  ],
  [
    'the same, after a page has taken over that entry',
    { from: { depth: 4 }, to: page, reason: 'tidy', isFromNewPage: true },
    'returnToNewPage',
  ],
  [
    'the way to the first entry',
    { from: page, to: {}, reason: 'rewind', isForeign: true },
    'ignore',
  ],
];

test.each(cases)('%s', (_, event, expected) => {
  // The default comes first, so that a row's own `openOverlayCount` replaces it.
  expect(classifyPopState({ openOverlayCount: 0, ...event })).toBe(expected);
});

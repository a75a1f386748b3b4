/*
 * Checks where `computeProperties` puts a popover of mostly 200 by 100 in a window of 400 by 800.
 * The cases move a button of 40 by 40 to the edges and compare the side, the position and the
 * offset.
 */
import { computeProperties, type Placement } from './computeProperties';

const windowLayout = { x: 0, y: 0, width: 400, height: 800 };
const options = { width: 186, height: 86 }; // 200 by 100 with its padding
const createLayouts = (x: number, y: number, optionsLayout = options) => ({
  windowLayout,
  triggerLayout: { x, y, width: 40, height: 40 },
  optionsLayout,
});

// With the button at (180, 300), its centre is 200, so the popover starts at 200 - 100 = 100 and,
// below, at 300 + 40 - 15 = 325. At the right edge the centre is 380, so the popover would end at
// 480 and is shifted by 80. For the button at 650, the calculation uses 650 - 86 - 40 = 524, which
// gives 549.
test.each<
  [string, ReturnType<typeof createLayouts>, Placement | 'auto', Placement | undefined, object]
>([
  [
    'below',
    createLayouts(180, 300),
    'bottom',
    undefined,
    { placement: 'bottom', top: 325, left: 100, offset: 0 },
  ],
  [
    'at the right edge',
    createLayouts(360, 300),
    'bottom',
    undefined,
    { placement: 'bottom', top: 325, left: 200, offset: 80 },
  ],
  [
    'at the left edge',
    createLayouts(0, 300),
    'bottom',
    undefined,
    { placement: 'bottom', top: 325, left: 0, offset: -80 },
  ],
  [
    'opens above the button near the bottom',
    createLayouts(180, 650),
    'bottom',
    undefined,
    { placement: 'bottom', top: 549, left: 100, offset: 0 },
  ],
  [
    'with space on all sides',
    createLayouts(180, 300),
    'auto',
    undefined,
    { placement: 'top', top: 200, left: 100, offset: 0 },
  ],
  [
    'without space above',
    createLayouts(180, 0),
    'auto',
    undefined,
    { placement: 'bottom', top: 25, left: 100, offset: 0 },
  ],
  [
    'prefers `preferredPlacement` among the best sides',
    createLayouts(180, 300, { width: 86, height: 86 }),
    'auto',
    'left',
    { placement: 'left', top: 270, left: 80, offset: 0 },
  ],
])('%s', (_case, layouts, placement, preferred, expected) => {
  const { position, ...others } = computeProperties(layouts, placement, preferred);
  expect({ ...position, ...others }).toEqual(expected);
});

test('is relative to the window, and measured from the right in right-to-left languages', () => {
  // The button is at 280 - 100 = 180 within the window, hence 100 again.
  const layouts = { ...createLayouts(280, 300), windowLayout: { ...windowLayout, x: 100 } };
  expect(computeProperties(layouts, 'bottom').position).toEqual({ top: 325, left: 100 });
  expect(computeProperties(layouts, 'bottom', 'top', true).position).toEqual({
    top: 325,
    right: 100,
  });
});

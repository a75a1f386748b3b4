import { computeProperties, type Placement } from './computeProperties';

const windowLayout = { x: 0, y: 0, width: 400, height: 800 };
const options = { width: 186, height: 86 }; // 200 by 100 with its padding
const at = (x: number, y: number, optionsLayout = options) => ({
  windowLayout,
  triggerLayout: { x, y, width: 40, height: 40 },
  optionsLayout,
});

test.each<[string, ReturnType<typeof at>, Placement | 'auto', Placement | undefined, object]>([
  [
    'below',
    at(180, 300),
    'bottom',
    undefined,
    { placement: 'bottom', top: 325, left: 100, offset: 0 },
  ],
  [
    'at the right edge',
    at(360, 300),
    'bottom',
    undefined,
    { placement: 'bottom', top: 325, left: 200, offset: 80 },
  ],
  [
    'at the left edge',
    at(0, 300),
    'bottom',
    undefined,
    { placement: 'bottom', top: 325, left: 0, offset: -80 },
  ],
  [
    'near the bottom it is lifted',
    at(180, 650),
    'bottom',
    undefined,
    { placement: 'bottom', top: 549, left: 100, offset: 0 },
  ],
  [
    'room everywhere',
    at(180, 300),
    'auto',
    undefined,
    { placement: 'top', top: 200, left: 100, offset: 0 },
  ],
  [
    'no room above',
    at(180, 0),
    'auto',
    undefined,
    { placement: 'bottom', top: 25, left: 100, offset: 0 },
  ],
  [
    'as good as the best',
    at(180, 300, { width: 86, height: 86 }),
    'auto',
    'left',
    { placement: 'left', top: 270, left: 80, offset: 0 },
  ],
])('%s', (_case, layouts, placement, preferred, expected) => {
  const { position, ...others } = computeProperties(layouts, placement, preferred);
  expect({ ...position, ...others }).toEqual(expected);
});

test('it counts from the window, and from the right where that is the start', () => {
  const layouts = { ...at(280, 300), windowLayout: { ...windowLayout, x: 100 } };
  expect(computeProperties(layouts, 'bottom').position).toEqual({ top: 325, left: 100 });
  expect(computeProperties(layouts, 'bottom', 'top', true).position).toEqual({
    top: 325,
    right: 100,
  });
});

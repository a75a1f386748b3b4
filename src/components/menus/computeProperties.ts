export type Placement = 'top' | 'bottom' | 'right' | 'left';

interface Size {
  width: number;
  height: number;
}
interface Box extends Size {
  x: number;
  y: number;
}

export interface Layouts {
  windowLayout: Box;
  triggerLayout: Box;
  /** Of the list. */
  optionsLayout: Size;
}

/** Free on every side of the list. */
export const POPOVER_PADDING = 7;
/** The side of the square whose tip points at the button. */
const ANCHOR_SIZE = 15;
/** What lies at the bottom of the screen: no list opens down into it. */
const BOTTOM_AREA = 115;

/** One direction: how long the popover and the window are, and where the button is in it. */
interface Axis {
  popover: number;
  window: number;
  start: number;
  length: number;
}

function axesOf({ windowLayout: w, triggerLayout: t, optionsLayout: o }: Layouts) {
  const limit = w.height - BOTTOM_AREA;
  const isLifted = t.y > (limit * 2) / 3 && t.y + o.height > limit;
  const vertical: Axis = {
    popover: o.height + 2 * POPOVER_PADDING,
    window: w.height,
    start: t.y - w.y - (isLifted ? o.height + t.height : 0),
    length: t.height,
  };
  const horizontal: Axis = {
    popover: o.width + 2 * POPOVER_PADDING,
    window: w.width,
    start: t.x - w.x,
    length: t.width,
  };
  return { vertical, horizontal };
}

/** How far a popover centred on the button would stand out of the window. */
function overflow({ popover, window, start, length }: Axis) {
  const center = Math.round(start + length / 2);
  return { center, before: popover / 2 - center, after: center + popover / 2 - window };
}

const centeringPrice = (axis: Axis): number => {
  const { before, after } = overflow(axis);
  return Math.max(0, before) + Math.max(0, after);
};
const priceBefore = ({ popover, start }: Axis) => Math.max(0, popover - start);
const priceAfter = ({ popover, window, start, length }: Axis) =>
  Math.max(0, start + length + popover - window);

/** Centred on the button, but inside the window. `offset` says how far the anchor moves to keep pointing at the button. */
function centered(axis: Axis): { position: number; offset: number } {
  const { center, before, after } = overflow(axis);
  if (after > 0 && before < after) return { position: axis.window - axis.popover, offset: after };
  if (before > 0 && after < before) return { position: 0, offset: -before };
  return { position: center - axis.popover / 2, offset: 0 };
}

const before = ({ start, popover }: Axis): number => start - popover;
const after = ({ start, length }: Axis): number => start + length - ANCHOR_SIZE;

/** Where a popover stands in the window, and how its anchor points at the button. */
export function computeProperties(
  layouts: Layouts,
  placement: Placement | 'auto' = 'auto',
  preferredPlacement: Placement = 'top',
  isRTL = false,
) {
  const { vertical, horizontal } = axesOf(layouts);
  const prices: [side: Placement, price: number][] = [
    ['top', centeringPrice(horizontal) + priceBefore(vertical)],
    ['bottom', centeringPrice(horizontal) + priceAfter(vertical)],
    ['right', centeringPrice(vertical) + priceAfter(horizontal)],
    ['left', centeringPrice(vertical) + priceBefore(horizontal)],
  ];
  const best = Math.min(...prices.map(([, price]) => price));
  const cheapest = prices.filter(([, price]) => price === best).map(([side]) => side);
  const side =
    placement !== 'auto'
      ? placement
      : cheapest.includes(preferredPlacement)
        ? preferredPlacement
        : (cheapest[0] ?? preferredPlacement);

  const isAboveOrBelow = side === 'top' || side === 'bottom';
  const { position, offset } = centered(isAboveOrBelow ? horizontal : vertical);
  const away = (side === 'top' || side === 'left' ? before : after)(
    isAboveOrBelow ? vertical : horizontal,
  );
  const [top, start] = isAboveOrBelow ? [away, position] : [position, away];
  return {
    position: { top, [isRTL ? 'right' : 'left']: start },
    placement: side,
    offset,
  };
}

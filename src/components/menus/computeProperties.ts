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
  /** Size of the menu. */
  optionsLayout: Size;
}

/** Space around the menu. */
export const POPOVER_PADDING = 7;
/** Side length of the rotated square that points at the button. */
const ANCHOR_SIZE = 15;
/** Height of the area at the bottom of the screen that menus don't open into. */
const BOTTOM_AREA = 115;

/** One dimension: the sizes of the popover and the window, and where the button starts and how long it is. */
interface Axis {
  popover: number;
  window: number;
  start: number;
  length: number;
}

function getAxes({ windowLayout: w, triggerLayout: t, optionsLayout: o }: Layouts) {
  const limit = w.height - BOTTOM_AREA;
  const opensAbove = t.y > (limit * 2) / 3 && t.y + o.height > limit;
  const vertical: Axis = {
    popover: o.height + 2 * POPOVER_PADDING,
    window: w.height,
    start: t.y - w.y - (opensAbove ? o.height + t.height : 0),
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

/** How far a popover that is centred on the button would extend beyond the window. */
function getOverflow({ popover, window, start, length }: Axis) {
  const center = Math.round(start + length / 2);
  return { center, before: popover / 2 - center, after: center + popover / 2 - window };
}

const getCenteringCost = (axis: Axis): number => {
  const { before, after } = getOverflow(axis);
  return Math.max(0, before) + Math.max(0, after);
};
const getCostBefore = ({ popover, start }: Axis) => Math.max(0, popover - start);
const getCostAfter = ({ popover, window, start, length }: Axis) =>
  Math.max(0, start + length + popover - window);

/** Centres the popover on the button, but keeps it inside the window. `offset` is how far the popover had to move for that. */
function getCenteredPosition(axis: Axis): { position: number; offset: number } {
  const { center, before, after } = getOverflow(axis);
  if (after > 0 && before < after) return { position: axis.window - axis.popover, offset: after };
  if (before > 0 && after < before) return { position: 0, offset: -before };
  return { position: center - axis.popover / 2, offset: 0 };
}

const getPositionBefore = ({ start, popover }: Axis): number => start - popover;
const getPositionAfter = ({ start, length }: Axis): number => start + length - ANCHOR_SIZE;

/** Returns the popover's position in the window, its side of the button, and its distance from the button's centre. */
export function computeProperties(
  layouts: Layouts,
  placement: Placement | 'auto' = 'auto',
  preferredPlacement: Placement = 'top',
  isRTL = false,
) {
  const { vertical, horizontal } = getAxes(layouts);
  const costs: [side: Placement, cost: number][] = [
    ['top', getCenteringCost(horizontal) + getCostBefore(vertical)],
    ['bottom', getCenteringCost(horizontal) + getCostAfter(vertical)],
    ['right', getCenteringCost(vertical) + getCostAfter(horizontal)],
    ['left', getCenteringCost(vertical) + getCostBefore(horizontal)],
  ];
  const lowestCost = Math.min(...costs.map(([, cost]) => cost));
  const bestSides = costs.filter(([, cost]) => cost === lowestCost).map(([side]) => side);
  const side =
    placement !== 'auto'
      ? placement
      : bestSides.includes(preferredPlacement)
        ? preferredPlacement
        : (bestSides[0] ?? preferredPlacement);

  const isAboveOrBelow = side === 'top' || side === 'bottom';
  const { position, offset } = getCenteredPosition(isAboveOrBelow ? horizontal : vertical);
  const besideButton = (side === 'top' || side === 'left' ? getPositionBefore : getPositionAfter)(
    isAboveOrBelow ? vertical : horizontal,
  );
  const [top, start] = isAboveOrBelow ? [besideButton, position] : [position, besideButton];
  return {
    position: { top, [isRTL ? 'right' : 'left']: start },
    placement: side,
    offset,
  };
}

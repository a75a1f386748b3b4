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
  /** Position and size of the button that opens the menu. */
  triggerLayout: Box;
  /** Size of the menu. */
  optionsLayout: Size;
}

/** Space around the menu. */
export const POPOVER_PADDING = 7;
/** A menu below the button, or to its right, overlaps the button by this length. */
const BUTTON_OVERLAP = 15;
/** Height of the area at the bottom of the screen that menus don't open into. */
const BOTTOM_AREA = 115;

/** Horizontal or vertical lengths, to use the same calculation for both directions. */
interface Axis {
  popoverSize: number;
  windowSize: number;
  buttonStart: number;
  buttonSize: number;
}

function getAxes({ windowLayout, triggerLayout, optionsLayout }: Layouts) {
  const maxBottom = windowLayout.height - BOTTOM_AREA;
  const opensAbove =
    triggerLayout.y > (maxBottom * 2) / 3 && triggerLayout.y + optionsLayout.height > maxBottom;
  // Near the bottom of the screen, the menu opens above the button. For this, the calculation places it below an imaginary
  // button that is further up. That only works with the placement "bottom", which all menus use.
  const vertical: Axis = {
    popoverSize: optionsLayout.height + 2 * POPOVER_PADDING,
    windowSize: windowLayout.height,
    buttonStart:
      triggerLayout.y -
      windowLayout.y -
      (opensAbove ? optionsLayout.height + triggerLayout.height : 0),
    buttonSize: triggerLayout.height,
  };
  const horizontal: Axis = {
    popoverSize: optionsLayout.width + 2 * POPOVER_PADDING,
    windowSize: windowLayout.width,
    buttonStart: triggerLayout.x - windowLayout.x,
    buttonSize: triggerLayout.width,
  };
  return { vertical, horizontal };
}

/**
 * Returns the button's centre, and how far a popover centred there would extend beyond each end of the window (`before` and
 * `after`).
 */
function getOverflow({ popoverSize, windowSize, buttonStart, buttonSize }: Axis) {
  const center = Math.round(buttonStart + buttonSize / 2);
  return { center, before: popoverSize / 2 - center, after: center + popoverSize / 2 - windowSize };
}

/** How far a popover that is centred on the button would extend beyond the window, at both ends together. */
const getCenteringCost = (axis: Axis): number => {
  const { before, after } = getOverflow(axis);
  return Math.max(0, before) + Math.max(0, after);
};
/** How far a popover above or to the left of the button would extend beyond the window. */
const getCostBefore = ({ popoverSize, buttonStart }: Axis) =>
  Math.max(0, popoverSize - buttonStart);
/** How far a popover below or to the right of the button would extend beyond the window. */
const getCostAfter = ({ popoverSize, windowSize, buttonStart, buttonSize }: Axis) =>
  Math.max(0, buttonStart + buttonSize + popoverSize - windowSize);

/**
 * Centres the popover on the button, but keeps it inside the window. `offset` is the distance from the popover's centre to the
 * button's. It is positive if the popover had to be shifted to the left or up.
 */
function getCenteredPosition(axis: Axis): { position: number; offset: number } {
  const { center, before, after } = getOverflow(axis);
  if (after > 0 && before < after)
    return { position: axis.windowSize - axis.popoverSize, offset: after };
  if (before > 0 && after < before) return { position: 0, offset: -before };
  return { position: center - axis.popoverSize / 2, offset: 0 };
}

const getPositionBefore = ({ buttonStart, popoverSize }: Axis): number => buttonStart - popoverSize;
const getPositionAfter = ({ buttonStart, buttonSize }: Axis): number =>
  buttonStart + buttonSize - BUTTON_OVERLAP;

/**
 * Returns the popover's position in the window, the side of the button that it was calculated for (`placement`), and the
 * distance from its centre to the button's (`offset`). A menu that opens above its button still has the placement "bottom"
 * (see `getAxes`).
 */
export function computeProperties(
  layouts: Layouts,
  placement: Placement | 'auto' = 'auto',
  preferredPlacement: Placement = 'top',
  isRTL = false,
) {
  const { vertical, horizontal } = getAxes(layouts);
  // The cost of a side is how far the popover would extend beyond the window there.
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
  const { position: centeredPosition, offset } = getCenteredPosition(
    isAboveOrBelow ? horizontal : vertical,
  );
  const positionAtSide = (side === 'top' || side === 'left' ? getPositionBefore : getPositionAfter)(
    isAboveOrBelow ? vertical : horizontal,
  );
  const [top, start] = isAboveOrBelow
    ? [positionAtSide, centeredPosition]
    : [centeredPosition, positionAtSide];
  return {
    position: { top, [isRTL ? 'right' : 'left']: start },
    placement: side,
    offset,
  };
}

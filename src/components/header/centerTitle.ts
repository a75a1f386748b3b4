import { phoneColumnWidth } from '@/resources/device';

/** The title's own margins, and a bit of space for the title itself. */
const MIN_TITLE_SPACE = 48;
/** So high that the title keeps its width while the side still shrinks. With higher values, phones round too much. */
const SHRINK_BEFORE_TITLE = 100_000;

/**
 * Returns header options that center the title between buttons of these widths. A long title moves towards the narrower side
 * first, and is truncated only if that isn't enough.
 */
export function centerTitle(windowWidth: number, leftWidth: number, rightWidth: number) {
  const headerWidth = Math.min(windowWidth, phoneColumnWidth);
  // Phones add half of the free space to each side's `minWidth`, so both sides have to start with the same width. But if these
  // widths alone exceeded the header's, phones would push the right button off the screen.
  const getSideStyle = (own: number, other: number) => ({
    minWidth: own,
    flexBasis: Math.max(own, Math.min(other, headerWidth - other - MIN_TITLE_SPACE)),
    flexShrink: own < other ? SHRINK_BEFORE_TITLE : 0,
  });
  return {
    headerLeftContainerStyle: getSideStyle(leftWidth, rightWidth),
    headerTitleContainerStyle: { flexShrink: 1 },
    headerRightContainerStyle: getSideStyle(rightWidth, leftWidth),
  };
}

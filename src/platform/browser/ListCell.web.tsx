import { useEffect, type RefObject } from 'react';
import { View, type ViewProps, type ViewInstance } from 'react-native';

/** Rows are sorted once no row has changed for this long. */
const SORT_DELAY_MS = 300;

const unsortedLists = new Set<Element>();
let timer: ReturnType<typeof setTimeout> | undefined;

const getTop = (row: Element) => (row as HTMLElement).offsetTop;

/**
 * Moves a row within the DOM. Browsers without `moveBefore` can only reinsert it, which resets horizontal scroll positions inside
 * the row. So these are restored afterwards.
 */
function move(list: Element, row: Element, nextRow: Element | null): void {
  if ('moveBefore' in list) {
    list.moveBefore(row, nextRow);
    return;
  }
  const elements = [...(row as Element).querySelectorAll('div')];
  const scrollPositions = elements.flatMap((element) =>
    element.scrollLeft > 0 ? [[element, element.scrollLeft]] : [],
  );
  (list as Element).insertBefore(row, nextRow);
  for (const [element, left] of scrollPositions as [HTMLElement, number][])
    element.scrollLeft = left;
}

function sortRows(): void {
  for (const list of unsortedLists) {
    const rows = [...list.children].toSorted((a, b) => getTop(a) - getTop(b));
    // Move the other rows around the focused one, because reinserting it would drop the focus.
    const focusedIndex = rows.findIndex((row) => row.contains(document.activeElement));
    const fixedIndex = focusedIndex < 0 ? rows.length - 1 : focusedIndex;
    for (let index = fixedIndex - 1; index >= 0; index--) {
      const [row, nextRow] = [rows[index], rows[index + 1]];
      if (row && nextRow && row.nextElementSibling !== nextRow) move(list, row, nextRow);
    }
    for (let index = fixedIndex + 1; index < rows.length; index++) {
      const [previousRow, row] = [rows[index - 1], rows[index]];
      if (previousRow && row && previousRow.nextElementSibling !== row) {
        move(list, row, previousRow.nextElementSibling);
      }
    }
  }
  unsortedLists.clear();
}

interface Props extends ViewProps {
  ref: RefObject<ViewInstance | null>;
  index: number;
}

/**
 * Row of a long list. The list recycles its rows and positions them visually, but screen readers and the Tab key follow the DOM
 * order. So the DOM elements are sorted to match.
 */
export function ListCell({ ref, index, ...props }: Props) {
  useEffect(() => {
    const list = (ref.current as unknown as HTMLElement | null)?.parentElement;
    if (!list) return;
    unsortedLists.add(list);
    clearTimeout(timer);
    timer = setTimeout(sortRows, SORT_DELAY_MS);
  }, [ref, index]);
  return <View ref={ref} {...props} />;
}

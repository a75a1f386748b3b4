import { useEffect, type RefObject } from 'react';
import { View, type ViewProps } from 'react-native';

/** Rows are put in order while the list rests. */
const REST = 300;

const unsorted = new Set<Element>();
let timer: ReturnType<typeof setTimeout> | undefined;

const topOf = (row: Element) => (row as HTMLElement).offsetTop;

/** Where a row can't be moved, it is taken out and put back. What was scrolled in it is so again. */
function move(list: Element, row: Element, next: Element | null): void {
  if ('moveBefore' in list) {
    list.moveBefore(row, next);
    return;
  }
  const parts = [...(row as Element).querySelectorAll('div')];
  const scrolled = parts.flatMap((part) => (part.scrollLeft > 0 ? [[part, part.scrollLeft]] : []));
  (list as Element).insertBefore(row, next);
  for (const [part, left] of scrolled as [HTMLElement, number][]) part.scrollLeft = left;
}

function sortRows(): void {
  for (const list of unsorted) {
    const rows = [...list.children].toSorted((one, other) => topOf(one) - topOf(other));
    // The others move around the row that has the focus: taken out, it would lose it.
    const focused = rows.findIndex((row) => row.contains(document.activeElement));
    const fixed = focused < 0 ? rows.length - 1 : focused;
    for (let place = fixed - 1; place >= 0; place--) {
      const [row, next] = [rows[place], rows[place + 1]];
      if (row && next && row.nextElementSibling !== next) move(list, row, next);
    }
    for (let place = fixed + 1; place < rows.length; place++) {
      const [former, row] = [rows[place - 1], rows[place]];
      if (former && row && former.nextElementSibling !== row) {
        move(list, row, former.nextElementSibling);
      }
    }
  }
  unsorted.clear();
}

interface Props extends ViewProps {
  ref: RefObject<View | null>;
  index: number;
}

/**
 * A long list uses its rows again and puts them where they are to be seen. Screen readers and the Tab key follow the order
 * in the page, so this sees to it that both are the same.
 */
export function ListCell({ ref, index, ...props }: Props) {
  useEffect(() => {
    const list = (ref.current as unknown as HTMLElement | null)?.parentElement;
    if (!list) return;
    unsorted.add(list);
    clearTimeout(timer);
    timer = setTimeout(sortRows, REST);
  }, [ref, index]);
  return <View ref={ref} {...props} />;
}

import { useEffect, type RefObject } from 'react';
import { View, type ViewProps } from 'react-native';

/** Rows are put in order while the list rests. */
const REST = 300;

const unsorted = new Set<Element>();
let timer: ReturnType<typeof setTimeout> | undefined;

const topOf = (row: Element) => (row as HTMLElement).offsetTop;

function sortRows(): void {
  for (const list of unsorted) {
    let next: Element | null = null;
    // Behind another page all rows stand at 0, and stay in their order.
    const rows = [...list.children].toSorted((one, other) => topOf(one) - topOf(other));
    for (const row of rows.toReversed()) {
      if (row.nextElementSibling !== next) list.moveBefore(row, next);
      next = row;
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
    // Older browsers can't move a row without taking the focus from it.
    if (!list || !('moveBefore' in list)) return;
    unsorted.add(list);
    clearTimeout(timer);
    timer = setTimeout(sortRows, REST);
  }, [ref, index]);
  return <View ref={ref} {...props} />;
}

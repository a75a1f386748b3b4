import type { PropsWithChildren } from 'react';

export type CarouselArrowsProps = PropsWithChildren<{
  page: number;
  pageCount: number;
  onChangePage: (page: number) => void;
}>;

/** Phones don't need arrows: the carousel is swiped. */
export const CarouselArrows = ({ children }: CarouselArrowsProps) => children;

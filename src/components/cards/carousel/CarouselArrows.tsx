import type { PropsWithChildren } from 'react';

export type CarouselArrowsProps = PropsWithChildren<{
  page: number;
  count: number;
  onTurn: (page: number) => void;
}>;

/** A phone's carousel is swiped. */
export const CarouselArrows = ({ children }: CarouselArrowsProps) => children;

import type { PropsWithChildren } from 'react';

export type ReachableProps = PropsWithChildren<{
  when: boolean;
  /** Gets the focus meanwhile, and gives it back. */
  takesFocus?: boolean;
}>;

/** A part that is out of reach at times, as behind an open drawer. On phones the drawer sees to that itself. */
export const Reachable = ({ children }: ReachableProps) => children;

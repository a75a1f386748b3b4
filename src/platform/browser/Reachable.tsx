import type { PropsWithChildren } from 'react';

export type ReachableProps = PropsWithChildren<{
  when: boolean;
  /** Moves the focus to the children when `when` becomes true. When it becomes false, the focus returns to where it was. */
  takesFocus?: boolean;
}>;

/** Makes its children inert while `when` is false, such as a page behind an open drawer. Phone navigators do that themselves. */
export const Reachable = ({ children }: ReachableProps) => children;

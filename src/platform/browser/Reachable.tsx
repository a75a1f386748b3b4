import type { PropsWithChildren } from 'react';

export type ReachableProps = PropsWithChildren<{
  when: boolean;
  /** Moves the focus to the children when `when` becomes true. When it becomes false, the focus returns to where it was. */
  takesFocus?: boolean;
}>;

/** Makes its children inert while `when` is false: for example, a page behind an open drawer. On phones, the navigators do that. */
export const Reachable = ({ children }: ReachableProps) => children;

import {
  createElement,
  isValidElement,
  type ComponentType,
  type ReactElement,
  type ReactNode,
} from 'react';

/** What the lists let their owners replace: a component, a function that draws, or something ready. */
export type Drawable<Props> = ComponentType<Props> | ((props: Props) => ReactNode) | ReactElement;

type Draw<Props> = (props: Props) => ReactNode;

/**
 * Owners write such functions in place, so each redraw brings another one. As a component of its own it would lose what is
 * inside every time.
 */
const Drawn = <Props,>({ draw, given }: { draw: Draw<Props>; given: Props }) => draw(given);

const isDraw = <Props,>(what: Drawable<Props>): what is Draw<Props> =>
  typeof what === 'function' &&
  !(what.prototype as { isReactComponent?: object })?.isReactComponent;

export function smartRender<Props extends object>(
  what: Drawable<Props> | null | undefined,
  props: Props,
  fallback?: () => ReactNode,
): ReactNode {
  if (!what) return fallback?.() ?? null;
  if (isValidElement(what)) return what;
  return isDraw(what) ? (
    <Drawn draw={what as Draw<unknown>} given={props} />
  ) : (
    createElement(what as ComponentType<Props>, props)
  );
}

/** The same as an element. */
export const Slot = <Props extends object>({
  what,
  given,
}: {
  what: Drawable<Props> | null | undefined;
  given: Props;
}) => smartRender(what, given);

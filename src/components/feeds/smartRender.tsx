import {
  createElement,
  isValidElement,
  type ComponentType,
  type ReactElement,
  type ReactNode,
} from 'react';

/** Part of a list that callers can replace: a component, a render function or an element. */
export type Renderable<Props> = ComponentType<Props> | ((props: Props) => ReactNode) | ReactElement;

type RenderFunction<Props> = (props: Props) => ReactNode;

/**
 * Calls a render function. The function isn't rendered as a component itself, because callers pass a new one on every render:
 * React would remount its content each time.
 */
const FunctionRenderer = <Props,>({
  render,
  contentProps,
}: {
  render: RenderFunction<Props>;
  contentProps: Props;
}) => render(contentProps);

/** True for all functions except class components. Function components are called like render functions. */
const isRenderFunction = <Props,>(content: Renderable<Props>): content is RenderFunction<Props> =>
  typeof content === 'function' &&
  !(content.prototype as { isReactComponent?: object })?.isReactComponent;

/** Renders a replaceable part of a list, or `fallback` if the caller hasn't replaced it. Elements don't receive `props`. */
export function smartRender<Props extends object>(
  content: Renderable<Props> | null | undefined,
  props: Props,
  fallback?: () => ReactNode,
): ReactNode {
  if (!content) return fallback?.() ?? null;
  if (isValidElement(content)) return content;
  return isRenderFunction(content) ? (
    <FunctionRenderer render={content as RenderFunction<unknown>} contentProps={props} />
  ) : (
    createElement(content as ComponentType<Props>, props)
  );
}

/** `smartRender` as a component. */
export const Slot = <Props extends object>({
  content,
  contentProps,
}: {
  content: Renderable<Props> | null | undefined;
  contentProps: Props;
}) => smartRender(content, contentProps);

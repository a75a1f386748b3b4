/*
 * Replaces three `react-native-svg` components in browsers: each passes its props to
 * `createElement` as a plain SVG element, adapted only where the DOM expects another form.
 */
import { createElement, type PropsWithChildren } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import type { CircleProps, PathProps } from 'react-native-svg';

// Browsers render SVG elements natively: react-native-svg would only pass them on.

type SvgProps = PropsWithChildren<{
  width?: number;
  height?: number;
  viewBox?: string;
  style?: StyleProp<ViewStyle>;
}>;

/**
 * The order matters: a caller's `width` replaces the '100%' before it, even if it is `undefined`.
 * `style` comes last, flattened, because a DOM element takes one object and no nested arrays.
 */
export const Svg = ({ style, ...props }: SvgProps) =>
  createElement('svg', {
    'aria-hidden': true,
    width: '100%',
    height: '100%',
    ...props,
    style: StyleSheet.flatten(style),
  });

/**
 * The SVG attribute is a single string, so [4, 2] becomes '4 2'. A string, a number or `undefined`
 * passes unchanged.
 */
const joinDashes = (dashes: unknown) => (Array.isArray(dashes) ? dashes.join(' ') : dashes);

export const Circle = ({ strokeDasharray, ...props }: CircleProps) =>
  createElement('circle', { ...props, strokeDasharray: joinDashes(strokeDasharray) });

export const Path = (props: PathProps) => createElement('path', { ...props });

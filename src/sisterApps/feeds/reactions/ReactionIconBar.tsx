/*
 * Puts its children into one container with the `reactionIconBar` styles, which `styles` can
 * override.
 */
import type { PropsWithChildren } from 'react';
import { View } from 'react-native';
import { buildStylesheet, type StyleOverrides } from '@/components/feeds/styles/buildStylesheet';

export const ReactionIconBar = ({
  styles,
  children,
}: PropsWithChildren<{ styles?: StyleOverrides }>) => (
  <View style={buildStylesheet('reactionIconBar', styles).container}>{children}</View>
);

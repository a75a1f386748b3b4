/*
 * A text button for fetching further items, labelled "Load more" unless children are given.
 */
import type { ReactNode } from 'react';
import { Pressable } from 'react-native';
import { buildStylesheet, type StyleOverrides } from '@/components/feeds/styles/buildStylesheet';
import { QVText } from '@/components/QVText';

interface Props {
  children?: ReactNode;
  /**
   * Disables the button while a load is running, so that repeated presses don't call `onPress`
   * again.
   */
  refreshing?: boolean;
  onPress?: () => void;
  styles?: StyleOverrides;
}

export function LoadMoreButton({
  children = 'Load more',
  refreshing = false,
  onPress,
  styles,
}: Props) {
  const { button, buttonText } = buildStylesheet('loadMoreButton', styles);
  return (
    <Pressable role="button" disabled={refreshing} onPress={onPress} style={button}>
      <QVText style={buttonText}>{children}</QVText>
    </Pressable>
  );
}

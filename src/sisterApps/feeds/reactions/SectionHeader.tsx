/*
 * Renders the heading of a section, such as the titles of `CommentList` and `LikeList`. The
 * heading role lets screen readers announce it as one.
 */
import type { PropsWithChildren } from 'react';
import { View } from 'react-native';
import { buildStylesheet, type StyleOverrides } from '@/components/feeds/styles/buildStylesheet';
import { QVText } from '@/components/QVText';

export function SectionHeader({
  styles,
  children,
}: PropsWithChildren<{ styles?: StyleOverrides }>) {
  const { container, label } = buildStylesheet('sectionHeader', styles);
  return (
    <View style={container}>
      <QVText role="heading" style={label}>
        {children}
      </QVText>
    </View>
  );
}

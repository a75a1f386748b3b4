/*
 * Draws a pressable settings row with its content on the left and an arrow on the right. The row
 * doesn't navigate itself: it has the role of a link and calls `onPress`. Where its bottom border
 * is drawn depends on whether it is the last one.
 */
import { Image } from '@/platform/Image';
import type { ReactNode } from 'react';
import { Pressable, View } from 'react-native';
import { QVText } from '@/components/QVText';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';

type Props = {
  /** A string is shown in the row's text style. */
  children: ReactNode;
  onPress: () => void;
  isLastItem?: boolean;
  /**
   * An empty string counts as no subtext.
   */
  subtext?: string;
};

/** Row that opens another page. */
export function SettingsRow({ children, onPress, isLastItem = false, subtext }: Props) {
  const styles = useStyles();
  const { $grayText } = useStyleVariables();
  // The last row has its border on the outer element, across the full width. Other rows have it on
  // the inner line, whose margins inset it by 16 on each side: 358 of a 390 wide row.
  return (
    <Pressable role="link" onPress={onPress} style={isLastItem && styles.border}>
      <View style={[styles.line, !isLastItem && styles.border]}>
        <View style={styles.content}>
          {typeof children === 'string' ? (
            <QVText style={styles.text}>{children}</QVText>
          ) : (
            children
          )}
          {subtext ? <QVText style={styles.subtext}>{subtext}</QVText> : null}
        </View>
        <Image source={images.icons.arrowRight} tintColor={$grayText} style={styles.arrow} />
      </View>
    </Pressable>
  );
}

/**
 * `content` takes the width that the arrow leaves, and the line grows beyond 52 if the text wraps.
 */
const useStyles = createStyles({
  border: { borderBottomWidth: 1, borderBottomColor: '$listsBorderColor' },
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 52,
    marginHorizontal: 16,
    paddingVertical: 8,
  },
  content: { flex: 1 },
  text: { fontSize: 16, lineHeight: 22 },
  subtext: { marginTop: 2, fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
  arrow: { width: 20, height: 20 },
});

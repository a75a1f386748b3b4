/*
 * Renders the pressable row that both search lists share: an optional magnifying glass, then the
 * children. It holds no state, and passes the picked press, test and accessibility props on to
 * `Pressable`.
 */
import { StyleSheet, Pressable, type PressableProps } from 'react-native';
import type { ReactNode } from 'react';
import { Image } from '@/platform/Image';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';

/**
 * `style` is left out on purpose of this type, since the row sets its own, which depends on the
 * pressed state.
 */
type Props = Pick<PressableProps, 'onPress' | 'testID' | 'accessible' | 'accessibilityLabel'> & {
  /**
   * Shown unless this is false, as in the row for the typed text.
   */
  hasIcon?: boolean;
  children: ReactNode;
};

/** List row with a suggested or recent search. */
export function SearchRow({ hasIcon = true, children, ...props }: Props) {
  const styles = useStyles();
  const { $feedHeaderSecondaryText } = useStyleVariables();
  return (
    <Pressable
      role="button"
      {...props}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      {hasIcon && (
        <Image
          source={images.icons.magnifyingGlass}
          tintColor={$feedHeaderSecondaryText}
          style={styles.icon}
        />
      )}
      {children}
    </Pressable>
  );
}

const useStyles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 48,
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: '$separator',
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  icon: { width: 20, height: 20 },
});

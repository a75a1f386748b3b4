/*
 * Wraps an icon or other content in a pressable button that fades while pressed.
 */
import type { PropsWithChildren } from 'react';
import { Pressable } from 'react-native';
import { useFieldStyles } from './fieldStyles';

type Props = PropsWithChildren<{ label: string; onPress?: () => void }>;

/** Button at the right end of a field. */
export function FieldButton({ label, onPress, children, ...testProps }: Props) {
  // `testProps` are spread before the label and `onPress`, so they can't override these, but they
  // can replace the role.
  const styles = useFieldStyles();
  return (
    <Pressable
      role="button"
      {...testProps}
      aria-label={label}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && { opacity: 0.5 }]}
    >
      {children}
    </Pressable>
  );
}

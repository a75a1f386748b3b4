import { createContext, useContext } from 'react';
import { Pressable, type PressableProps } from 'react-native';
import { strings } from '@/resources/strings';

/** Deletes the surrounding row, after a confirmation. Undefined while this isn't possible. */
export const DeleteRowContext = createContext<(() => void) | undefined>(undefined);

/**
 * Content of a `SwipeRow` that can be pressed. Screen readers on phones offer to delete the row, because they can't reach the
 * button behind it.
 */
export function SwipeRowButton(props: PressableProps) {
  const deleteRow = useContext(DeleteRowContext);
  return (
    <Pressable
      role="button"
      accessibilityActions={deleteRow && [{ name: 'delete', label: strings.labels.delete }]}
      onAccessibilityAction={deleteRow}
      {...props}
    />
  );
}

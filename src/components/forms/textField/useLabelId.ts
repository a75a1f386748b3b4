import { useId } from 'react';
import { isAndroid } from '@/resources/device';

/**
 * ID of a text field's visible label, for the field's `accessibilityLabelledBy` while it is filled: TalkBack then ignores the
 * accessible name. Only Android needs it.
 */
export function useLabelId(): string | undefined {
  const labelId = useId();
  return isAndroid ? labelId : undefined;
}

import { QVConfig } from '@/config/QVConfig';
import { isAndroid } from '@/resources/device';

type TestProps = { testID?: string; accessible?: boolean; accessibilityLabel?: string };

/** Returns props by which automated tests find a control, in developer mode only: `<Pressable {...qvTestID(id)}>`. */
export function qvTestID(id?: string): TestProps {
  if (!id || !QVConfig.get('devMode')) return {};
  return { testID: id, accessible: true, ...(isAndroid && { accessibilityLabel: id }) };
}

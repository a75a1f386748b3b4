/*
 * Requests an ad through useAd and draws it with CreativeView, in a box of the same size as the
 * empty one shown before, which also stays if the request fails.
 */
import { View } from 'react-native';
import { CreativeView } from './CreativeView';
import type { AdRequest } from './requestAd';
import { useAd, type AdEvents } from './useAd';

type Props = AdEvents & Pick<AdRequest, 'unit' | 'targeting'> & { size: keyof typeof sizes };

const sizes = {
  MEDIUM_RECTANGLE: { width: 300, height: 250 },
  BANNER: { width: 320, height: 50 },
} as const;

/** Ad within a page. Reserves its space while it loads. */
export function AdView({ unit, size, targeting, ...events }: Props) {
  const creative = useAd({ unit, size, targeting }, events);
  if (!creative) return <View style={sizes[size]} />;
  return <CreativeView creative={creative} inRow={size === 'BANNER'} style={sizes[size]} />;
}

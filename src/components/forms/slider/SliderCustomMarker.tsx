import { View } from 'react-native';
import { createStyles } from '@/resources/createStyles';

export const markerSize = 28;

/** What one takes hold of to move a slider. */
export function SliderCustomMarker() {
  return <View style={useStyles().marker} />;
}

const useStyles = createStyles({
  marker: {
    width: markerSize,
    height: markerSize,
    borderRadius: markerSize / 2,
    backgroundColor: '$sliderMarker',
    boxShadow: '0 1px 4px rgba(0, 0, 0, 0.2)',
  },
});

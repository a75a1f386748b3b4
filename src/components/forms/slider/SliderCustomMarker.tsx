/*
 * Draws the round thumb of a slider in a normal or a slim size, and exports both sizes for the
 * slider's layout.
 */
import { View } from 'react-native';
import { createStyles } from '@/resources/createStyles';

/**
 * Diameters in points. `RangeSlider` insets its track by half of them, so a thumb drawn in another
 * size would be off-centre.
 */
export const markerSize = 28;
export const slimMarkerSize = 14;

/** Thumb of a slider. */
export function SliderCustomMarker({ isSlim = false }) {
  const styles = useStyles();
  return <View style={isSlim ? styles.slim : styles.marker} />;
}

const useStyles = createStyles({
  marker: {
    width: markerSize,
    height: markerSize,
    borderRadius: markerSize / 2,
    borderWidth: 1,
    borderColor: '$borderGray', // makes it visible on a white page
    backgroundColor: '$sliderMarker',
    boxShadow: '0 1px 4px rgba(0, 0, 0, 0.2)',
  },
  slim: {
    width: slimMarkerSize,
    height: slimMarkerSize,
    borderRadius: slimMarkerSize / 2,
    backgroundColor: '$primary',
  },
});

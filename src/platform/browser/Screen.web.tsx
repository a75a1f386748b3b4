import { Animated, View, type ViewProps } from 'react-native';
import { coveredStyle } from './covered';

interface Props extends ViewProps {
  /** 0 while other pages cover this one. */
  activityState: number;
}

/**
 * Wrapper around each page, which replaces that of react-native-screens (see `metro.config.js`). The original removes covered
 * pages from the layout: their lists then have no size, and lose their scroll position.
 */
const Screen = Animated.createAnimatedComponent(({ activityState, style, ...props }: Props) => (
  <View {...props} style={[style, activityState === 0 && coveredStyle]} />
));
export default Screen;

import { Animated, View, type ViewProps } from 'react-native';
import { covered } from './covered';

interface Props extends ViewProps {
  /** 0 when other pages cover it. */
  activityState: number;
}

/**
 * What a navigator puts around each page, in place of the one that comes with it (`metro.config.js`). That takes covered
 * pages out of the layout: their lists then measure nothing, and forget where their reader was.
 */
const Screen = Animated.createAnimatedComponent(({ activityState, style, ...props }: Props) => (
  <View {...props} style={[style, activityState === 0 && covered]} />
));
export default Screen;

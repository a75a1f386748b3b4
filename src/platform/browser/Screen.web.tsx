import { Animated, View, type ViewProps, type ViewStyle } from 'react-native';

interface Props extends ViewProps {
  /** 0 when other pages cover it. */
  activityState: number;
}

/** Neither drawn nor reached. The first alone would do, and saves most; older browsers only know the second. */
const covered = { contentVisibility: 'hidden', visibility: 'hidden' } as ViewStyle;

/**
 * What a navigator puts around each page, in place of the one that comes with it (`metro.config.js`). That takes covered
 * pages out of the layout: their lists then measure nothing, and forget where their reader was.
 */
const Screen = Animated.createAnimatedComponent(({ activityState, style, ...props }: Props) => (
  <View {...props} style={[style, activityState === 0 && covered]} />
));
export default Screen;

import { useEffect, useState } from 'react';
import { Animated, useAnimatedValue } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import { useStyleVariables } from '@/resources/createStyles';

type Props = {
  /** The password is shown. */
  selected?: boolean;
};

const lashes = 'M12 17.2V20.5M6.6 15.7L5 18.5M17.4 15.7L19 18.5';

/** An eye that opens while the password is shown. */
export function PasswordEye({ selected = false }: Props) {
  const color = useStyleVariables().$grayIcon;
  const animation = useAnimatedValue(0);
  const [progress, setProgress] = useState(0);

  useEffect(() => {
    const id = animation.addListener(({ value }) => setProgress(value));
    return () => animation.removeListener(id);
  }, [animation]);
  useEffect(() => {
    Animated.timing(animation, {
      toValue: selected ? 1 : 0,
      duration: 600,
      useNativeDriver: false,
    }).start();
  }, [selected, animation]);

  // The upper lid rises from the lower one, on which it lies while the eye is closed.
  const upperLid = 22.5 - 21 * progress;
  const stroke = { stroke: color, strokeWidth: 1.8, strokeLinecap: 'round', fill: 'none' } as const;
  return (
    <Svg width={21} height={21} viewBox="0 0 24 24">
      <Path
        d={`M2.5 12Q12 22.5 21.5 12Q12 ${upperLid} 2.5 12Z`}
        strokeLinejoin="round"
        {...stroke}
      />
      <Path d={lashes} opacity={1 - Math.min(1, progress * 2)} {...stroke} />
      <Circle cx={12} cy={12} r={2.8} opacity={Math.max(0, progress * 2 - 1)} {...stroke} />
    </Svg>
  );
}

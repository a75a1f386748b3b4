import { renderHook } from '@testing-library/react-native';
import type { GestureResponderEvent } from 'react-native';
import { useSlide } from './useSlide';

test('keeps Android from giving the rest of a swipe to the list', () => {
  const { result } = renderHook(() => useSlide(120, false));
  const { handlers } = result.current;
  // React Native only blocks native scrolling if this handler returns exactly true.
  expect(handlers.onResponderGrant?.({} as GestureResponderEvent)).toBe(true);
});

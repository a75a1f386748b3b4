import { useRef, type PropsWithChildren } from 'react';
import {
  ScrollView,
  useWindowDimensions,
  type LayoutChangeEvent,
  type StyleProp,
  type ViewProps,
  type ViewStyle,
  type ScrollViewInstance,
} from 'react-native';

/** Space above the selected option, which shows that there are options above it. */
const SPACE_ABOVE = 50;

/** Returns a ref for a list of options, and an `onLayout` handler for the selected option, which scrolls to it. */
export function useScrollToOption() {
  const scrollView = useRef<ScrollViewInstance>(null);
  const hasScrolled = useRef(false);
  const scrollToOption = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    if (hasScrolled.current) return;
    hasScrolled.current = true;
    // Wait until all options are laid out: until then, the list may be too short to scroll.
    setTimeout(
      () =>
        scrollView.current?.scrollTo({ y: Math.max(0, layout.y - SPACE_ABOVE), animated: false }),
      0,
    );
  };
  return { scrollView, scrollToOption };
}

interface Props extends Pick<ViewProps, 'role' | 'aria-label'> {
  scrollView: ReturnType<typeof useScrollToOption>['scrollView'];
  contentContainerStyle?: StyleProp<ViewStyle>;
}

/** Scrollable list of a filter's options. It takes up to 60 % of the window's height. */
export function FilterOptions({
  scrollView,
  contentContainerStyle,
  children,
  ...props
}: PropsWithChildren<Props>) {
  const { height } = useWindowDimensions();
  return (
    <ScrollView
      ref={scrollView}
      alwaysBounceVertical={false}
      showsVerticalScrollIndicator={false}
      style={{ flexGrow: 0, maxHeight: height * 0.6 }}
      contentContainerStyle={contentContainerStyle}
      {...props}
    >
      {children}
    </ScrollView>
  );
}

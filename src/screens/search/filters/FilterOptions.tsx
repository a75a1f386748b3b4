import { useRef, type PropsWithChildren } from 'react';
import {
  ScrollView,
  useWindowDimensions,
  type LayoutChangeEvent,
  type StyleProp,
  type ViewProps,
  type ViewStyle,
} from 'react-native';

/** Left above the selected option, so that one sees that there are others. */
const ABOVE = 50;

/** Scrolls to the option that tells its place. */
export function useScrollToOption() {
  const scroller = useRef<ScrollView>(null);
  const isThere = useRef(false);
  const showOption = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    if (isThere.current) return;
    isThere.current = true;
    // The list knows how long it is once all options have their place.
    setTimeout(
      () => scroller.current?.scrollTo({ y: Math.max(0, layout.y - ABOVE), animated: false }),
      0,
    );
  };
  return { scroller, showOption };
}

interface Props extends Pick<ViewProps, 'role' | 'aria-label'> {
  scroller: ReturnType<typeof useScrollToOption>['scroller'];
  contentContainerStyle?: StyleProp<ViewStyle>;
}

/** The options of a filter: as many as fit into the sheet, the others by scrolling. */
export function FilterOptions({
  scroller,
  contentContainerStyle,
  children,
  ...props
}: PropsWithChildren<Props>) {
  const { height } = useWindowDimensions();
  return (
    <ScrollView
      ref={scroller}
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

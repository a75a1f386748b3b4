import { useState, type PropsWithChildren, type RefObject } from 'react';
import { Animated, StyleSheet } from 'react-native';
import type { KeyboardAwareScrollViewRef } from '@/components/forms/keyboardViews';
import { useFadeIn } from '@/components/overlays/useFadeIn';
import { QVFormHeaderText } from '@/components/text/QVFormHeaderText';

type Props = PropsWithChildren<{
  heading: string;
  /** The page's scroll view. It scrolls to this question when it appears. */
  scrollView: RefObject<KeyboardAwareScrollViewRef | null>;
  /** Whether the question was visible when the page opened. If so, it appears without animation or scrolling. */
  isInitiallyVisible: boolean;
}>;

/** A second question, shown below the first one after a "Yes". */
export function FollowUp({ heading, scrollView, isInitiallyVisible, children }: Props) {
  const opacity = useFadeIn(isInitiallyVisible ? 0 : 1100, 0); // duration and delay in milliseconds
  const [hasScrolled, setHasScrolled] = useState(isInitiallyVisible);
  return (
    <Animated.View
      style={[styles.question, { opacity }]}
      onLayout={({ nativeEvent }) => {
        if (hasScrolled) return;
        setHasScrolled(true);
        scrollView.current?.scrollTo({ y: nativeEvent.layout.y, animated: true });
      }}
    >
      <QVFormHeaderText style={styles.heading}>{heading}</QVFormHeaderText>
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  question: { marginTop: 32 },
  heading: { marginBottom: 16, fontSize: 24, lineHeight: 30 },
});

import { useState, type PropsWithChildren, type RefObject } from 'react';
import { Animated, StyleSheet } from 'react-native';
import type { KeyboardAwareScrollViewRef } from '@/components/forms/keyboardViews';
import { useFadeIn } from '@/components/overlays/useFadeIn';
import { QVFormHeaderText } from '@/components/text/QVFormHeaderText';

type Props = PropsWithChildren<{
  heading: string;
  /** The page, which scrolls here as soon as this appears. */
  page: RefObject<KeyboardAwareScrollViewRef | null>;
  /** It was asked before, and the page opens with it. */
  isOld: boolean;
}>;

/** The question that a "Yes" leads to, below the first one. */
export function FollowUp({ heading, page, isOld, children }: Props) {
  const opacity = useFadeIn(isOld ? 0 : 1100, 0);
  const [hasArrived, setHasArrived] = useState(isOld);
  return (
    <Animated.View
      style={[styles.question, { opacity }]}
      onLayout={({ nativeEvent }) => {
        if (hasArrived) return;
        setHasArrived(true);
        page.current?.scrollTo({ y: nativeEvent.layout.y, animated: true });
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

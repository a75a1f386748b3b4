import { useImperativeHandle, useRef, type Ref } from 'react';
import { StyleSheet } from 'react-native';
import { FloatingMessageBar } from '@/components/messageList/FloatingMessageBar';
import {
  ScrollArrowButton,
  type ScrollArrowButtonHandle,
  type ScrollDirection,
} from '@/components/messageList/ScrollArrowButton';
import { useMessageBar, type BarMessage } from '@/components/messageList/useMessageBar';
import { constants } from '@/resources/constants';

const { SCROLL_DIRECTION_DOWN: DOWN, SCROLL_DIRECTION_UP: UP } = constants;

/** Smaller movements don't count as a change of direction. */
const MIN_MOVEMENT = 50;
/** Up to this offset, the list counts as scrolled to the top. */
const TOP_TOLERANCE = 30;
/** Height of the padding below the last comment. The list counts as scrolled to the end even if this padding isn't visible. */
const END_TOLERANCE = 24;

/** Height of the list's content, height of the list itself, and scroll offset. */
interface ScrollMetrics {
  content: number;
  list: number;
  offset: number;
}

interface ThreadBarMessage extends BarMessage {
  /** Whether the message leads to a new comment at the end of the list. It is dismissed when the member scrolls there. */
  leadsToEnd?: boolean;
}

export interface ThreadFloatingButtonsHandle {
  /** Must be called when the list scrolls, or when one of the heights changes. */
  updateMetrics: (change: Partial<ScrollMetrics>) => void;
  isAtTop: () => boolean;
  isAtEnd: () => boolean;
  /** Shows a message over the list. Tapping it leads to a new comment. */
  showBarMessage: (message: ThreadBarMessage) => void;
  showArrowDown: () => void;
}

interface Props {
  ref: Ref<ThreadFloatingButtonsHandle>;
  onPressUp: () => void;
  onPressDown: () => void;
}

/** Floats over the comments: a message that leads to a new comment, and an arrow button that scrolls to the top or to the end. */
export function ThreadFloatingButtons({ ref, onPressUp, onPressDown }: Props) {
  const arrow = useRef<ScrollArrowButtonHandle>(null);
  const metrics = useRef<ScrollMetrics>({ content: 0, list: 0, offset: 0 });
  /** Scroll offset after the last movement of at least `MIN_MOVEMENT`. */
  const referenceOffset = useRef(0);
  const shownDirection = useRef<ScrollDirection>(null);
  const { currentNotice, showNotice, dismiss, barProps } = useMessageBar<ThreadBarMessage>();

  const showArrow = (direction: ScrollDirection | null) => {
    if (direction === shownDirection.current) return;
    shownDirection.current = direction;
    if (direction) arrow.current?.fadeIn(direction);
    else void arrow.current?.fadeOut();
  };

  const getMaxOffset = () => metrics.current.content - metrics.current.list;
  const isAtEnd = () => getMaxOffset() - metrics.current.offset <= END_TOLERANCE;

  useImperativeHandle(ref, () => ({
    isAtTop: () => metrics.current.offset <= TOP_TOLERANCE,
    isAtEnd,
    updateMetrics(change) {
      metrics.current = { ...metrics.current, ...change };
      if (change.offset === undefined) return;
      const { offset } = metrics.current;
      if (isAtEnd() && currentNotice?.leadsToEnd) dismiss();
      const previousOffset = referenceOffset.current;
      const hasMoved = Math.abs(offset - previousOffset) >= MIN_MOVEMENT;
      if (hasMoved) referenceOffset.current = offset;
      const progress = offset / getMaxOffset();
      if (isAtEnd() || offset <= 0) showArrow(null);
      else if (hasMoved && progress > 0.1 && progress < 0.9)
        showArrow(offset > previousOffset ? DOWN : UP);
    },
    showBarMessage: showNotice,
    showArrowDown: () => showArrow(DOWN),
  }));

  return (
    <>
      <FloatingMessageBar {...barProps} style={styles.bar} />
      <ScrollArrowButton
        ref={arrow}
        onPressScrollUp={onPressUp}
        onPressScrollDown={onPressDown}
        style={currentNotice && styles.aboveBar}
      />
    </>
  );
}

const styles = StyleSheet.create({
  bar: { bottom: 11 },
  aboveBar: { bottom: 68 },
});

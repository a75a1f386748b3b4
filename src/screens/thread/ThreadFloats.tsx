import { useImperativeHandle, useRef, type Ref } from 'react';
import { StyleSheet } from 'react-native';
import { FloatingMessageBar } from '@/components/messageList/FloatingMessageBar';
import {
  ScrollArrowButton,
  type ScrollArrowButtonHandle,
  type ScrollDirection,
} from '@/components/messageList/ScrollArrowButton';
import { useOffers, type Offer } from '@/components/messageList/useOffers';
import { constants } from '@/resources/constants';

const { SCROLL_DIRECTION_DOWN: DOWN, SCROLL_DIRECTION_UP: UP } = constants;

/** Less than this is no change of direction. */
const SMALLEST_MOVE = 50;
/** No further from the top the post counts as in view. */
const TOP = 30;
/** Nothing but the space below the last comment. */
const END = 24;

interface Place {
  content: number;
  list: number;
  offset: number;
}

interface ThreadOffer extends Offer {
  /** Reaching the end of the thread does the same as pressing it. */
  leadsToEnd?: boolean;
}

export interface ThreadFloatsHandle {
  /** Told of every scroll, and of every change of the two heights. */
  measured: (change: Partial<Place>) => void;
  isAtTop: () => boolean;
  isAtEnd: () => boolean;
  offer: (offer: ThreadOffer) => void;
  showArrowDown: () => void;
}

interface Props {
  ref: Ref<ThreadFloatsHandle>;
  onPressUp: () => void;
  onPressDown: () => void;
}

/** What lies over the comments: the way to something new, and to either end. */
export function ThreadFloats({ ref, onPressUp, onPressDown }: Props) {
  const arrow = useRef<ScrollArrowButtonHandle>(null);
  const place = useRef<Place>({ content: 0, list: 0, offset: 0 });
  /** Where the direction was last told from. */
  const turn = useRef(0);
  const arrowShown = useRef<ScrollDirection>(null);
  const { offered, offer, dismiss, barProps } = useOffers<ThreadOffer>();

  const showArrow = (direction: ScrollDirection | null) => {
    if (direction === arrowShown.current) return;
    arrowShown.current = direction;
    if (direction) arrow.current?.fadeIn(direction);
    else void arrow.current?.fadeOut();
  };

  const hidden = () => place.current.content - place.current.list;
  const isAtEnd = () => hidden() - place.current.offset <= END;

  useImperativeHandle(ref, () => ({
    isAtTop: () => place.current.offset <= TOP,
    isAtEnd,
    measured(change) {
      place.current = { ...place.current, ...change };
      if (change.offset === undefined) return;
      const { offset } = place.current;
      if (isAtEnd() && offered?.leadsToEnd) dismiss();
      const former = turn.current;
      const hasMoved = Math.abs(offset - former) >= SMALLEST_MOVE;
      if (hasMoved) turn.current = offset;
      const share = offset / hidden();
      if (isAtEnd() || offset <= 0) showArrow(null);
      else if (hasMoved && share > 0.1 && share < 0.9) showArrow(offset > former ? DOWN : UP);
    },
    offer,
    showArrowDown: () => showArrow(DOWN),
  }));

  return (
    <>
      <FloatingMessageBar {...barProps} style={styles.bar} />
      <ScrollArrowButton
        ref={arrow}
        onPressScrollUp={onPressUp}
        onPressScrollDown={onPressDown}
        style={offered && styles.aboveBar}
      />
    </>
  );
}

const styles = StyleSheet.create({
  bar: { bottom: 11 },
  aboveBar: { bottom: 68 },
});

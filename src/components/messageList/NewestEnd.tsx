import { useImperativeHandle, useRef, type Ref } from 'react';
import { StyleSheet, type NativeScrollEvent } from 'react-native';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { FloatingMessageBar } from './FloatingMessageBar';
import { ScrollArrowButton, type ScrollArrowButtonHandle } from './ScrollArrowButton';
import { useOffers } from './useOffers';

/** Further away than this share of the screen the arrow shows. */
const FAR = 0.6;
const { SCROLL_DIRECTION_DOWN, SCROLL_DIRECTION_UP } = constants;

export interface NewestEndHandle {
  /** Told of every scroll. */
  scrolled: (place: NativeScrollEvent) => void;
  /** Tells of messages that have just come in, unless they are in sight. */
  announce: (isOwn: boolean) => void;
}

interface Props {
  ref: Ref<NewestEndHandle>;
  /** Where the newest messages stand. The offset is 0 there in both cases. */
  side: 'top' | 'bottom';
  onPress: () => void;
}

/** Lies over a list of messages and leads back to the newest ones. */
export function NewestEnd({ ref, side, onPress }: Props) {
  const arrow = useRef<ScrollArrowButtonHandle>(null);
  const isThere = useRef(true);
  const isFar = useRef(false);
  const { offered, offer, dismiss, barProps } = useOffers();
  const direction = side === 'top' ? SCROLL_DIRECTION_UP : SCROLL_DIRECTION_DOWN;

  const showArrow = (isShown: boolean) => {
    if (isShown === isFar.current) return;
    isFar.current = isShown;
    if (isShown) arrow.current?.fadeIn();
    else void arrow.current?.fadeOut();
  };

  const lead = () => {
    isThere.current = true;
    showArrow(false);
    onPress();
  };

  useImperativeHandle(ref, () => ({
    scrolled({ contentOffset, contentSize, layoutMeasurement }) {
      if (layoutMeasurement.height > contentSize.height) return;
      isThere.current = contentOffset.y <= 0;
      if (isThere.current && offered) dismiss();
      showArrow(contentOffset.y / layoutMeasurement.height > FAR);
    },
    announce(isOwn) {
      if (isThere.current) return;
      const { goToYourReply, seeNewReplies } = strings.groups;
      offer({ label: isOwn ? goToYourReply : seeNewReplies, onPress: lead, isBrief: isOwn });
      if (!isOwn) showArrow(true);
    },
  }));

  return (
    <>
      <FloatingMessageBar {...barProps} />
      <ScrollArrowButton
        ref={arrow}
        initialDirection={direction}
        onPressScrollUp={lead}
        onPressScrollDown={lead}
        style={offered && styles.aboveBar}
      />
    </>
  );
}

const styles = StyleSheet.create({ aboveBar: { bottom: 68 } });

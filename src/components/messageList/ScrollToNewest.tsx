import { useImperativeHandle, useRef, type Ref } from 'react';
import { StyleSheet, type NativeScrollEvent } from 'react-native';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { FloatingMessageBar } from './FloatingMessageBar';
import { ScrollArrowButton, type ScrollArrowButtonHandle } from './ScrollArrowButton';
import { useMessageBar } from './useMessageBar';

/** The arrow appears when the newest messages are further away than this share of the screen height. */
const ARROW_THRESHOLD = 0.6;
const { SCROLL_DIRECTION_DOWN, SCROLL_DIRECTION_UP } = constants;

export interface ScrollToNewestHandle {
  /** Call it for every scroll event. */
  handleScroll: (event: NativeScrollEvent) => void;
  /** Announces new messages, unless the newest end is visible. `isOwn` is true if the member has written one of them. */
  announce: (isOwn: boolean) => void;
}

interface Props {
  ref: Ref<ScrollToNewestHandle>;
  /** The edge with the newest messages. Scroll offsets are measured from there. */
  side: 'top' | 'bottom';
  /** Called when the arrow or the bar is tapped. It has to scroll the list. */
  scrollToNewest: () => void;
}

/** Overlay for a list of messages, with an arrow and a bar that scroll to the newest ones. */
export function ScrollToNewest({ ref, side, scrollToNewest }: Props) {
  const arrow = useRef<ScrollArrowButtonHandle>(null);
  const isAtNewest = useRef(true);
  const isArrowVisible = useRef(false);
  const { currentNotice, showNotice, dismiss, barProps } = useMessageBar();
  const direction = side === 'top' ? SCROLL_DIRECTION_UP : SCROLL_DIRECTION_DOWN;

  const setArrowVisible = (isVisible: boolean) => {
    if (isVisible === isArrowVisible.current) return;
    isArrowVisible.current = isVisible;
    if (isVisible) arrow.current?.fadeIn();
    else void arrow.current?.fadeOut();
  };

  const handlePress = () => {
    isAtNewest.current = true;
    setArrowVisible(false);
    scrollToNewest();
  };

  useImperativeHandle(ref, () => ({
    handleScroll({ contentOffset, contentSize, layoutMeasurement }) {
      if (layoutMeasurement.height > contentSize.height) return;
      isAtNewest.current = contentOffset.y <= 0;
      if (isAtNewest.current && currentNotice) dismiss();
      setArrowVisible(contentOffset.y / layoutMeasurement.height > ARROW_THRESHOLD);
    },
    announce(isOwn) {
      if (isAtNewest.current) return;
      const { goToYourReply, seeNewReplies } = strings.groups;
      showNotice({
        label: isOwn ? goToYourReply : seeNewReplies,
        onPress: handlePress,
        hidesAutomatically: isOwn,
      });
      if (!isOwn) setArrowVisible(true);
    },
  }));

  return (
    <>
      <FloatingMessageBar {...barProps} />
      <ScrollArrowButton
        ref={arrow}
        initialDirection={direction}
        onPressScrollUp={handlePress}
        onPressScrollDown={handlePress}
        style={currentNotice && styles.aboveBar}
      />
    </>
  );
}

const styles = StyleSheet.create({ aboveBar: { bottom: 68 } });

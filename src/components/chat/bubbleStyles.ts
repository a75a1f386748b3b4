import { createStyles } from '@/resources/createStyles';

/** Styles of chat bubbles. The corner with the small radius points at the sender. */
export const useBubbleStyles = createStyles({
  own: { borderRadius: 18, borderBottomRightRadius: 4, backgroundColor: '$messagesChatBubbleUser' },
  other: { borderRadius: 18, borderTopLeftRadius: 4, backgroundColor: '$messagesChatBubble' },
});

import { createStyles } from '@/resources/createStyles';

/** What all bubbles have in common. The small corner points at who sent it. */
export const useBubbleStyles = createStyles({
  own: { borderRadius: 18, borderBottomRightRadius: 4, backgroundColor: '$messagesChatBubbleUser' },
  other: { borderRadius: 18, borderTopLeftRadius: 4, backgroundColor: '$messagesChatBubble' },
});

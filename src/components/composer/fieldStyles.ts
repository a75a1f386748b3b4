/*
 * Defines text, padding and mention styles for a field; the mention style sets only colours, no
 * font metrics.
 */
import { createStyles } from '@/resources/createStyles';

export const useGrowingFieldStyles = createStyles({
  text: {
    fontFamily: '$fontPrimary',
    fontSize: 16,
    lineHeight: 22,
    color: '$defaultText',
  },
  padding: { paddingVertical: 10, paddingHorizontal: 14 },
  mention: { color: '$blueButton', backgroundColor: '$messagesChatBubble' },
});

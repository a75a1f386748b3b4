/*
 * Picks an image by kind and a border colour by the surface beneath, so that the border looks like
 * a gap around the badge. The caller's style is applied last and can override both size and
 * border.
 */
import type { ImageStyle, StyleProp } from 'react-native';
import { QVCachedImage } from '@/components/images/QVCachedImage';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';

interface Props {
  kind: 'love' | 'smile' | 'strong';
  isLive?: boolean;
  isWhite?: boolean;
  style?: StyleProp<ImageStyle>;
}

/** Round badge for one kind of reaction. Its border has the colour of the background. */
export function ReactionBadge({ kind, isLive = false, isWhite = true, style }: Props) {
  const styles = useStyles();
  // Live wins over white, which is the default. With both off, the chat bubble colour of the base
  // style remains.
  const ring = isLive ? styles.live : isWhite ? styles.white : null;
  return (
    <QVCachedImage
      source={images.reactions[`${kind}Badge`]}
      accessible={false}
      style={[styles.badge, ring, style]}
    />
  );
}

const useStyles = createStyles({
  badge: {
    width: 20,
    height: 20,
    borderRadius: 10,
    borderWidth: 2,
    borderColor: '$messagesChatBubble',
  },
  white: { borderColor: '$white' },
  live: { borderColor: '$liveBackground' },
});

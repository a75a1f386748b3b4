/*
 * Shows a square or round profile picture, with an optional upload button in its lower right
 * corner. The URL is either given directly or worked out from the signed-in member's record, and a
 * default picture stands in while there is none.
 */
import { Image } from '@/platform/Image';
import { View } from 'react-native';
import { images } from '@/resources/images';
import type { FeedUser } from '@/services/feeds/types';
import { useFeedUser } from '../StreamApp';
import { buildStylesheet, type StyleOverrides } from '../styles/buildStylesheet';
import { UploadImage } from './UploadImage';

interface Props {
  /** A URL, or a function that returns it for the signed-in member. */
  source?: string | null | ((member: FeedUser) => string | null | undefined);
  size?: number;
  noShadow?: boolean;
  notRound?: boolean;
  editButton?: boolean;
  onUploadButtonPress?: () => void;
  styles?: StyleOverrides;
}

export function Avatar({
  source,
  size = 200,
  noShadow = false,
  notRound = false,
  editButton = false,
  onUploadButtonPress,
  styles,
}: Props) {
  const sheet = buildStylesheet('avatar', styles);
  // Hooks must run on every render, so the flag decides whether the record is requested. A plain
  // URL causes no request.
  const member = useFeedUser(typeof source === 'function');
  // Null until the member has loaded, which shows the default picture.
  const url = typeof source === 'function' ? member && source(member) : source;
  // Placed after the stylesheet's entries, so `size` overrides any width and height set there.
  const square = { width: size, height: size };
  return (
    <View style={[sheet.container, square, noShadow && sheet.noShadow]}>
      <Image
        source={url ? { uri: url } : images.profile.defaultProfilePic}
        accessible={false}
        style={[sheet.image, square, { borderRadius: notRound ? 0 : size / 2 }]}
      />
      {editButton ? (
        <View style={{ position: 'absolute', right: 0, bottom: 0 }}>
          <UploadImage onUploadButtonPress={onUploadButtonPress} />
        </View>
      ) : null}
    </View>
  );
}

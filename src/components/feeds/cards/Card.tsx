/*
 * Draws a link preview from an image, a title and a description, and hands the URL to
 * `openWebPage` on a tap. A missing image is replaced by a default one, and missing texts become
 * empty lines.
 */
import { Image } from '@/platform/Image';
import { Pressable, View } from 'react-native';
import { QVText } from '@/components/QVText';
import { images } from '@/resources/images';
import { buildStylesheet, type StyleOverrides } from '../styles/buildStylesheet';
import { truncateText } from './truncateText';
import { openWebPage } from './openWebPage';

/**
 * Includes the dots: 60 characters stay as they are, while 61 become the first 57 and "...".
 */
const MAX_TEXT_LENGTH = 60;

/**
 * `Activity` casts the `data` of reposts to this type, so these names must match the fields of
 * stored records.
 */
export interface CardProps {
  title?: string;
  description?: string;
  /** URL. */
  image?: string;
  url?: string;
  styles?: StyleOverrides;
}

/** Preview of a linked page, for the default `Activity` card. The posts of this app use `OpenGraphCard` instead. */
export function Card({ title, description, image, url, styles }: CardProps) {
  const sheet = buildStylesheet('card', styles);
  return (
    <Pressable role="link" onPress={() => openWebPage(url)} style={sheet.container}>
      <Image
        source={image ? { uri: image } : images.feed.openGraphDefaultImage}
        accessible={false}
        style={sheet.image}
      />
      <View style={sheet.content}>
        <QVText style={sheet.title}>{truncateText(title, MAX_TEXT_LENGTH)}</QVText>
        <QVText style={sheet.description}>{truncateText(description, MAX_TEXT_LENGTH)}</QVText>
      </View>
    </Pressable>
  );
}

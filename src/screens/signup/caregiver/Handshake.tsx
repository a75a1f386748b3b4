/*
 * Draws the illustrated heading that both caregiver pages pass to FormPage, and holds the styles
 * they share.
 */
import { Image } from '@/platform/Image';
import { View } from 'react-native';
import { QVFormHeaderText } from '@/components/text/QVFormHeaderText';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';

/** Illustration of a handshake, with a title below. */
export function Handshake({ title }: { title: string }) {
  const styles = useCaregiverStyles();
  return (
    <View>
      <Image source={images.graphics.handshake} style={styles.image} contentFit="contain" />
      <QVFormHeaderText style={styles.title}>{title}</QVFormHeaderText>
    </View>
  );
}

/**
 * Exported because the forms use `text` for their paragraphs, while `image` and `title` serve the
 * heading above.
 */
export const useCaregiverStyles = createStyles({
  image: { width: '100%', height: 200, marginBottom: 24 },
  title: { textAlign: 'center' },
  text: { lineHeight: 22, textAlign: 'center' },
});

import { Image } from '@/platform/Image';
import { View } from 'react-native';
import { QVFormHeaderText } from '@/components/text/QVFormHeaderText';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';

/** A friendly picture above a title. */
export function Handshake({ title }: { title: string }) {
  const styles = useCaregiverStyles();
  return (
    <View>
      <Image source={images.graphics.handshake} style={styles.picture} contentFit="contain" />
      <QVFormHeaderText style={styles.title}>{title}</QVFormHeaderText>
    </View>
  );
}

export const useCaregiverStyles = createStyles({
  picture: { width: '100%', height: 200, marginBottom: 24 },
  title: { textAlign: 'center' },
  text: { lineHeight: 22, textAlign: 'center' },
});

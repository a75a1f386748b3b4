/*
 * Renders a static notice, a picture above two texts, and takes no props or route parameters. What
 * varies is the button: it is drawn when navigation has a page to return to, so a page opened
 * first, with nothing behind it, shows the texts alone.
 */
import { useNavigation } from '@react-navigation/native';
import { Image } from '@/platform/Image';
import { ScrollView } from 'react-native';
import { SimpleButton } from '@/components/buttons/SimpleButton';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';

/** Shown by every route whose own screen isn't there yet. */
export function ToComePage() {
  const styles = useStyles();
  const navigation = useNavigation();
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      <Image source={images.graphics.handshake} style={styles.picture} contentFit="contain" />
      <QVText role="heading" style={styles.heading}>
        This page isn’t open yet
      </QVText>
      <QVText style={styles.text}>We’re still working on it. Thank you for your patience.</QVText>
      {navigation.canGoBack() && <SimpleButton text="Go back" onPress={navigation.goBack} />}
    </ScrollView>
  );
}

/**
 * `flexGrow` lets the content fill the page, which is what centres it vertically, and still grow
 * past it and scroll when large text needs more height.
 */
const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '$white' },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
  picture: { width: 220, height: 160 },
  heading: {
    marginTop: 24,
    fontFamily: '$fontTitle',
    fontSize: 24,
    lineHeight: 30,
    textAlign: 'center',
  },
  text: { marginTop: 8, marginBottom: 24, lineHeight: 22, textAlign: 'center' },
});

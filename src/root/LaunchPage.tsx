import { Image } from '@/platform/Image';
import { View } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';

/** Goes on where the web page's own launch picture ends, until the app knows whom it is for. A phone's picture covers it. */
export function LaunchPage() {
  const styles = useStyles();
  return (
    <View style={styles.page} role="progressbar" aria-label="Loading">
      <Image source={images.logo} style={styles.logo} contentFit="contain" />
    </View>
  );
}

const useStyles = createStyles({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '$welcomeCardColor1',
  },
  logo: { width: 200, height: 100 },
});

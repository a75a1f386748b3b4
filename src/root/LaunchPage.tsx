import { Image } from '@/platform/Image';
import { View } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';

/**
 * Loading screen until the app is ready. Looks like the splash screen in the web page's HTML. On phones, the native splash
 * screen covers it.
 */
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

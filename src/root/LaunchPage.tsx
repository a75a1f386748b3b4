import { Image } from 'expo-image';
import { View } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';

/** Goes on where the system's launch picture ends, until the app knows whom it is for. */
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

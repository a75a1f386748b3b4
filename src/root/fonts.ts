import { Roboto_400Regular } from '@expo-google-fonts/roboto/400Regular';
import { Roboto_500Medium } from '@expo-google-fonts/roboto/500Medium';
import { Roboto_700Bold } from '@expo-google-fonts/roboto/700Bold';
import { useFonts } from 'expo-font';

/** The names must match the font families in the style variables. */
const fonts = {
  'Roboto-Regular': Roboto_400Regular,
  'Roboto-Medium': Roboto_500Medium,
  'Roboto-Bold': Roboto_700Bold,
};

/** Whether text can be rendered: the fonts have loaded, or failed to load and the system font is used. */
export function useAppFonts(): boolean {
  const [isLoaded, error] = useFonts(fonts);
  return isLoaded || error !== null;
}

import { Roboto_400Regular } from '@expo-google-fonts/roboto/400Regular';
import { Roboto_500Medium } from '@expo-google-fonts/roboto/500Medium';
import { Roboto_700Bold } from '@expo-google-fonts/roboto/700Bold';
import { useFonts } from 'expo-font';

/** The faces that styles draw with, under the names that the style variables use. */
const fonts = {
  'Roboto-Regular': Roboto_400Regular,
  'Roboto-Medium': Roboto_500Medium,
  'Roboto-Bold': Roboto_700Bold,
};

/** Whether texts can be drawn. Without its faces the app takes the phone's own. */
export function useFaces(): boolean {
  const [areThere, failure] = useFonts(fonts);
  return areThere || failure !== null;
}

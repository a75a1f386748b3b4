import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { goTo } from './goTo';
import type { RouteName } from './routes';

/** One step back. Nothing may lie below a page that a link has opened or a browser has loaded again. */
export function goBackOr(
  otherwise: RouteName,
  navigation: Pick<NavigationProp<ParamListBase>, 'canGoBack' | 'goBack'>,
): void {
  if (navigation.canGoBack()) navigation.goBack();
  else goTo(otherwise);
}

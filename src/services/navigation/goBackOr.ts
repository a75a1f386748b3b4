import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { goTo } from './goTo';
import type { RouteName } from './routes';

/** Goes back, or opens `fallback` if there is no previous screen, as after a deep link or a browser reload. */
export function goBackOr(
  fallback: RouteName,
  navigation: Pick<NavigationProp<ParamListBase>, 'canGoBack' | 'goBack'>,
): void {
  if (navigation.canGoBack()) navigation.goBack();
  else goTo(fallback);
}

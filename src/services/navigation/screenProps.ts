import type { StackScreenProps } from '@react-navigation/stack';
import type { RouteName, Screens } from './routes';

/** Props of a screen, by the name of its route. */
export type ScreenProps<Name extends RouteName> = StackScreenProps<Screens, Name>;

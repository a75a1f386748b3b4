import type { StackScreenProps } from '@react-navigation/stack';
import type { RouteName, Screens } from './routes';

/** What a screen is given under one of its routes. */
export type ScreenProps<Name extends RouteName> = StackScreenProps<Screens, Name>;

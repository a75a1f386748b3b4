import { StackActions, type NavigationProp, type ParamListBase } from '@react-navigation/native';

type Page = {
  navigation: Pick<NavigationProp<ParamListBase>, 'dispatch'> & {
    getState: () => { key: string } | undefined;
  };
  key: string;
};

/** Closes a page and the given number of `others` directly below it. Pages on top of it stay open. */
export function closePage({ navigation, key }: Page, others = 0): void {
  const action = StackActions.pop(1 + others);
  navigation.dispatch({ ...action, source: key, target: navigation.getState()?.key });
}

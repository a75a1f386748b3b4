import { StackActions, type NavigationProp, type ParamListBase } from '@react-navigation/native';

type Page = {
  navigation: Pick<NavigationProp<ParamListBase>, 'dispatch'> & {
    getState: () => { key: string } | undefined;
  };
  key: string;
};

/** Closes this page and the `others` right below it, whatever may lie on top by now. */
export function closePage({ navigation, key }: Page, others = 0): void {
  const action = StackActions.pop(1 + others);
  navigation.dispatch({ ...action, source: key, target: navigation.getState()?.key });
}

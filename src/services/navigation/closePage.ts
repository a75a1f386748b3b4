import { StackActions, type NavigationProp, type ParamListBase } from '@react-navigation/native';

/** A page, identified by the key of its route. */
type Page = {
  navigation: Pick<NavigationProp<ParamListBase>, 'dispatch'> & {
    getState: () => { key: string } | undefined;
  };
  key: string;
};

/** Closes a page, and as many pages directly below it as `pagesBelow` says. Pages on top of it stay open. */
export function closePage({ navigation, key }: Page, pagesBelow = 0): void {
  const action = StackActions.pop(1 + pagesBelow);
  navigation.dispatch({ ...action, source: key, target: navigation.getState()?.key });
}

/** Closes the stack around a page with all its pages, wherever it is. Pages on top of it stay open. */
export function closeStack(navigation: Pick<NavigationProp<ParamListBase>, 'getParent'>): void {
  const parent = navigation.getParent();
  parent?.dispatch({ ...StackActions.pop(), target: parent.getState().key });
}

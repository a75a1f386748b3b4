import {
  CommonActions,
  StackActions,
  type NavigationProp,
  type NavigationState,
  type ParamListBase,
} from '@react-navigation/native';

/** A page, identified by the key of its route. */
type Page = {
  navigation: Pick<NavigationProp<ParamListBase>, 'dispatch' | 'getParent'> & {
    getState: () => NavigationState | undefined;
  };
  key: string;
};

/** Closes a page, and as many pages directly below it as `pagesBelow` says. Pages on top of it stay open. */
export function closePage({ navigation, key }: Page, pagesBelow = 0): void {
  const state = navigation.getState();
  if (!state) return;
  const [firstPage, ...otherPages] = state.routes;
  if (firstPage?.key !== key) {
    const action = StackActions.pop(1 + pagesBelow);
    navigation.dispatch({ ...action, source: key, target: state.key });
    return;
  }
  // `pop` doesn't remove the first page of a stack.
  if (otherPages.length > 0) {
    const action = CommonActions.reset({
      ...state,
      routes: otherPages,
      index: otherPages.length - 1,
    });
    navigation.dispatch({ ...action, target: state.key });
  } else closeStack(navigation);
}

/** Closes the stack around a page with all its pages, wherever it is. Pages on top of it stay open. */
export function closeStack(navigation: Pick<Page['navigation'], 'getParent'>): void {
  const parent = navigation.getParent();
  parent?.dispatch({ ...StackActions.pop(), target: parent.getState().key });
}

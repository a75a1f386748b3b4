import type { NavigationAction, NavigationState, Router } from '@react-navigation/native';

/** Given to every stack: going to a screen that is open further down returns to it. */
export const returnToExisting = <S extends NavigationState, A extends NavigationAction>(
  router: Router<S, A>,
): Partial<Router<S, A>> => ({
  getStateForAction: (state, action, options) =>
    router.getStateForAction(
      state,
      action.type === 'NAVIGATE'
        ? { ...action, payload: { ...action.payload, pop: true } }
        : action,
      options,
    ),
});

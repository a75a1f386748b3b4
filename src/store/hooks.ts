import { shallowEqual, useSelector, useStore } from 'react-redux';
import { ActionCreators } from './ActionCreators';
import type { Thunk, Dispatch, StoreState } from './types';
import type { UserState } from './user/types';

type Creators = typeof ActionCreators;

/** Action creators bound to a store: calling one dispatches its action or thunk and returns the result. */
export type BoundActionCreators = {
  [Name in keyof Creators]: Creators[Name] extends (...args: infer Args) => infer Created
    ? (...args: Args) => Created extends Thunk<infer Result> ? Result : Created
    : never;
};

const actionsByDispatch = new WeakMap<Dispatch, BoundActionCreators>();

/** Returns the same functions for the same store, so that effects can depend on them. */
export function bindActions(dispatch: Dispatch): BoundActionCreators {
  const cachedActions = actionsByDispatch.get(dispatch);
  if (cachedActions) return cachedActions;
  const entries = Object.entries(ActionCreators).map(([name, actionCreator]) => [
    name,
    (...args: never[]) =>
      dispatch((actionCreator as (...args: never[]) => Thunk<unknown>)(...args)),
  ]);
  const actions = Object.fromEntries(entries) as BoundActionCreators;
  actionsByDispatch.set(dispatch, actions);
  return actions;
}

export const useAppSelector = useSelector.withTypes<StoreState>();

/** Selects fields of the signed-in member's record. Re-renders only when one of them changes. */
export const useMember = <Field extends keyof UserState>(
  ...fields: Field[]
): Pick<UserState, Field> =>
  useAppSelector(
    ({ user }) =>
      Object.fromEntries(fields.map((field) => [field, user[field]])) as Pick<UserState, Field>,
    shallowEqual,
  );

export const useActions = (): BoundActionCreators => bindActions(useStore<StoreState>().dispatch);

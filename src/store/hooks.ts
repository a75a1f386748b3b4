import { shallowEqual, useSelector, useStore } from 'react-redux';
import { ActionCreators } from './ActionCreators';
import type { Deferred, Dispatch, StoreState } from './types';
import type { UserState } from './user/types';

type Creators = typeof ActionCreators;

/** The creators as callers see them: calling one dispatches what it makes and gives back the outcome. */
export type BoundActionCreators = {
  [Name in keyof Creators]: Creators[Name] extends (...args: infer Args) => infer Made
    ? (...args: Args) => Made extends Deferred<infer Result> ? Result : Made
    : never;
};

const bound = new WeakMap<Dispatch, BoundActionCreators>();

/** One set of functions for each store, so that effects can depend on them. */
export function bindActions(dispatch: Dispatch): BoundActionCreators {
  const known = bound.get(dispatch);
  if (known) return known;
  const entries = Object.entries(ActionCreators).map(([name, create]) => [
    name,
    (...args: never[]) => dispatch((create as (...args: never[]) => Deferred<unknown>)(...args)),
  ]);
  const actions = Object.fromEntries(entries) as BoundActionCreators;
  bound.set(dispatch, actions);
  return actions;
}

export const useAppSelector = useSelector.withTypes<StoreState>();

/** Those fields of the signed-in member's record. The component is drawn again when one of them changes, and only then. */
export const useMember = <Field extends keyof UserState>(
  ...fields: Field[]
): Pick<UserState, Field> =>
  useAppSelector(
    ({ user }) =>
      Object.fromEntries(fields.map((field) => [field, user[field]])) as Pick<UserState, Field>,
    shallowEqual,
  );

export const useActions = (): BoundActionCreators => bindActions(useStore<StoreState>().dispatch);

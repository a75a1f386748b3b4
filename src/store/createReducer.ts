import type { Action } from './actionTypes';

type Handlers<State> = {
  [Type in Action['type']]?: (state: State, action: Extract<Action, { type: Type }>) => State;
};

/** Creates the reducer of a slice. Actions without a handler don't change the state. */
export const createReducer =
  <State>(initialState: State, handlers: Handlers<State>) =>
  (state: State | undefined = initialState, action: Action): State => {
    const handler = handlers[action.type] as ((state: State, action: Action) => State) | undefined;
    return handler ? handler(state, action) : state;
  };

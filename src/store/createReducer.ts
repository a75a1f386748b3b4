import type { Action } from './actionTypes';

type Handlers<State> = {
  [Type in Action['type']]?: (state: State, action: Extract<Action, { type: Type }>) => State;
};

/** Creates the reducer of a slice. Never freezes the state, because it holds live channel objects of the chat SDK. */
export const createReducer =
  <State>(initialState: State, handlers: Handlers<State>) =>
  (state: State | undefined = initialState, action: Action): State => {
    const handler = handlers[action.type] as ((state: State, action: Action) => State) | undefined;
    return handler ? handler(state, action) : state;
  };

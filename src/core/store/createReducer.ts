/** Every change of the store is a plain record with a type and whatever its creator adds. */
export type Action = { type: string };

/** The actions that a record of creators makes. */
export type ActionsOf<Creators extends Record<string, (...args: never[]) => Action>> = ReturnType<
  Creators[keyof Creators]
>;

type Handlers<State, Known extends Action> = {
  [Type in Known['type']]?: (state: State, action: Extract<Known, { type: Type }>) => State;
};

/** A reducer with one function for each action type; any other action leaves the state as it is. */
export function createReducer<State, Known extends Action>(initialState: State, handlers: Handlers<State, Known>) {
  const byType = new Map(Object.entries(handlers)) as Map<string, (state: State, action: Action) => State>;
  return (state: State | undefined = initialState, action: Action): State =>
    byType.get(action.type)?.(state, action) ?? state;
}

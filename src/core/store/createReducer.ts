export type Action = { type: string };

/** The actions that a group of action creators can return. For example, `ActionsOf<typeof System>`. */
export type ActionsOf<Creators extends Record<string, (...args: never[]) => Action>> = ReturnType<
  Creators[keyof Creators]
>;

type ActionHandlers<State, SliceAction extends Action> = {
  [Type in SliceAction['type']]?: (state: State, action: Extract<SliceAction, { type: Type }>) => State;
};

/** Creates a reducer that ignores all actions without a handler. */
export function createReducer<State, SliceAction extends Action>(
  initialState: State,
  handlers: ActionHandlers<State, SliceAction>,
) {
  const handlersByType = new Map(Object.entries(handlers)) as Map<string, (state: State, action: Action) => State>;
  return (state: State | undefined = initialState, action: Action): State => {
    const handleAction = handlersByType.get(action.type);
    return handleAction?.(state, action) ?? state;
  };
}

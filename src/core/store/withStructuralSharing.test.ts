import { withStructuralSharing } from './withStructuralSharing';

type FetchedAction = { type: string; list: unknown };

const reducer = withStructuralSharing((state: { list: unknown } | undefined, { list }: FetchedAction) => ({
  ...state,
  list,
}));
/** Copies the list, as a new response would. */
const createAction = (list: unknown): FetchedAction => ({ type: 'fetched', list: JSON.parse(JSON.stringify(list)) });

const initialList = [{ id: 1, names: ['Ana'] }, { id: 2 }, null];

it.each([
  ['the same state for an equal list', initialList, true],
  ['a new state for an added item', [...initialList, {}], false],
  ['a new state for a removed item', initialList.slice(1), false],
  ['a new state for an added field', [{ id: 1, names: ['Ana'], age: 3 }, { id: 2 }, null], false],
  ['a new state for another order', [{ id: 2 }, { id: 1, names: ['Ana'] }, null], false],
  ['a new state for an object instead of a list', { ...initialList }, false],
])('returns %s', (_, list, isSameState) => {
  const state = reducer(undefined, createAction(initialList));
  const newState = reducer(state, createAction(list));
  expect(newState).toEqual({ list });
  expect(newState === state).toBe(isSameState);
});

it('keeps an unchanged item the same object when another item changes', () => {
  const { list: oldList } = reducer(undefined, createAction(initialList)) as { list: unknown[] };
  const action = createAction([initialList[0], { id: 3 }]);
  const { list: newList } = reducer({ list: oldList }, action) as { list: unknown[] };
  expect(newList[0]).toBe(oldList[0]);
  expect(newList).toEqual([initialList[0], { id: 3 }]);
});

import { withStructuralSharing } from './withStructuralSharing';

type Fetched = { type: string; list: unknown };

const reducer = withStructuralSharing((state: { list: unknown } | undefined, { list }: Fetched) => ({
  ...state,
  list,
}));
const fetched = (list: unknown): Fetched => ({ type: 'fetched', list: JSON.parse(JSON.stringify(list)) });

const known = [{ id: 1, names: ['Ana'] }, { id: 2 }, null];

it.each([
  ['the same', known, true],
  ['one more', [...known, {}], false],
  ['one less', known.slice(1), false],
  ['another field', [{ id: 1, names: ['Ana'], age: 3 }, { id: 2 }, null], false],
  ['another order', [{ id: 2 }, { id: 1, names: ['Ana'] }, null], false],
  ['a record for a list', { ...known }, false],
])('takes over %s', (_, list, isKept) => {
  const state = reducer(undefined, fetched(known));
  const next = reducer(state, fetched(list));
  expect(next).toEqual({ list });
  expect(next === state).toBe(isKept);
});

it('keeps what is the same beside something new', () => {
  const { list: before } = reducer(undefined, fetched(known)) as { list: unknown[] };
  const { list: after } = reducer({ list: before }, fetched([known[0], { id: 3 }])) as { list: unknown[] };
  expect(after[0]).toBe(before[0]);
  expect(after).toEqual([known[0], { id: 3 }]);
});

import { control } from '@test/control';
import { waitFor } from '@testing-library/react';

import { parseWith } from './parseAs';
import {
  dictionaryOf,
  flag,
  id,
  instant,
  listOf,
  number,
  objectOf,
  oneOf,
  type Schema,
  strictFlag,
  withDefault,
} from './schema';

const list = withDefault(listOf(number), []);
const table = dictionaryOf(number);
const result = oneOf(1, -9);
const shapes: Record<string, Schema<unknown>> = { id, number, flag, strictFlag, instant, result, list, table };

it.each([
  ['id', 42, '42'],
  ['id', '007', '007'],
  ['id', true, undefined],
  ['number', '-12.5', -12.5],
  ['number', '', undefined],
  ['number', null, undefined],
  ['flag', 1, true],
  ['flag', '0', false],
  ['flag', 2, undefined],
  ['strictFlag', 1, undefined],
  ['instant', 1772294400000, '2026-02-28T16:00:00.000Z'],
  ['instant', '1772294400000', '2026-02-28T16:00:00.000Z'],
  ['instant', '1986-03-14', '1986-03-14'],
  ['instant', 1e20, undefined],
  ['result', '-9', -9],
  ['result', true, undefined],
  ['list', null, []],
  ['list', { a: 1 }, undefined],
  ['table', [], {}],
  ['table', [1], undefined],
])('%s reads %j as %j', (name, given, expected) => {
  expect(shapes[name]?.(given)).toEqual(expected);
});

it('reports a record that it leaves out by its field names, without their values', async () => {
  const read = parseWith(listOf(objectOf({ id })), [{ id: 1 }, { key: 2, diagnosis: 'asthma' }]);

  expect(read).toEqual([{ id: '1' }]);
  const reports = async () => JSON.stringify(await control.get('/insight'));
  await waitFor(async () => expect(await reports()).toContain('key, diagnosis'));
  expect(await reports()).not.toContain('asthma');
});

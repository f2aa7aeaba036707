/*
 * Feeds raw inputs to single schemas, where an expected `undefined` means that the schema rejects
 * the input. The last test goes through `parseWith` instead, because field names are collected
 * only during such a call.
 */
import { sandbox } from '@test/sandbox';
import { waitFor } from '@testing-library/react';

import { parseWith } from './parseAs';
import {
  defaultIfMissing,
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
} from './schema';

const schemas: Record<string, Schema<unknown>> = {
  id,
  number,
  flag,
  strictFlag,
  instant,
  'oneOf(1, -9)': oneOf(1, -9),
  'defaultIfMissing(listOf(number), [])': defaultIfMissing(listOf(number), []),
  'dictionaryOf(number)': dictionaryOf(number),
};

// 1e20 is beyond the largest time that a `Date` can hold (8.64e15 ms), so `toJSON` returns null
// and `instant` turns that into `undefined`. '1986-03-14' contains hyphens, so it doesn't count as
// milliseconds and stays as it is.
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
  ['oneOf(1, -9)', '-9', -9],
  ['oneOf(1, -9)', true, undefined],
  ['defaultIfMissing(listOf(number), [])', null, []],
  ['defaultIfMissing(listOf(number), [])', { a: 1 }, undefined],
  ['dictionaryOf(number)', [], {}],
  ['dictionaryOf(number)', [1], undefined],
])('%s parses %j as %j', (schemaName, input, expectedValue) => {
  expect(schemas[schemaName]?.(input)).toEqual(expectedValue);
});

it('reports the field names of a dropped list item, but not its values', async () => {
  const items = parseWith(listOf(objectOf({ id })), [{ id: 1 }, { key: 2, diagnosis: 'asthma' }]);

  expect(items).toEqual([{ id: '1' }]);
  const getReports = async () => JSON.stringify(await sandbox.get('/insight'));
  // The report arrives with a delay. Wait for the names first, or the check for 'asthma' could
  // pass before there is a report.
  await waitFor(async () => expect(await getReports()).toContain('key, diagnosis'));
  expect(await getReports()).not.toContain('asthma');
});

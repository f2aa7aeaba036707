/*
 * Runs `parseAs` on fixed responses. The first table checks the body it returns, the second the
 * failure it throws. Both share one schema, in which `id` is the only field whose absence rejects
 * the whole body.
 */
import type { ApiResponse } from '../requests/requests';
import { parseAs } from './parseAs';
import { fallback, flag, listOf, number, objectOf, optional, text } from './schema';

const createResponse = (status: number, data: unknown) =>
  ({ status, data, headers: {}, config: { url: '/x' } }) as ApiResponse;

const doctorSchema = objectOf({
  id: text,
  name: fallback(text, 'Doctor'),
  fee: optional(number),
  clinics: fallback(listOf(objectOf({ open: flag })), []),
});

// In the last row, `{}` lacks `open` and `null` isn't an object, so one of three clinics remains.
it.each([
  ['returns all fields', { id: 'd', name: 'Ana', fee: 5 }, { id: 'd', name: 'Ana', fee: 5, clinics: [] }],
  ['replaces invalid fields', { id: 'd', name: null, fee: 'five' }, { id: 'd', name: 'Doctor', clinics: [] }],
  ['keeps fields that the schema doesn’t name', { id: 'd', tag: 1 }, { id: 'd', name: 'Doctor', tag: 1, clinics: [] }],
  ['drops invalid list items', { id: 'd', clinics: [{}, null, { open: true }] }, { clinics: [{ open: true }] }],
])('%s', (_, data, expectedDoctor) => {
  const doctor = parseAs(doctorSchema)(createResponse(200, data));
  expect(doctor).toMatchObject(expectedDoctor);
  // `toMatchObject` ignores extra properties, so this line is needed to notice an invalid `fee`
  // that stays in the result.
  expect(doctor).not.toHaveProperty('fee', 'five');
});

it.each([
  ['another status than 200', 201, { id: 'd' }],
  ['no body', 200, null],
  ['a missing field', 200, { name: 'Ana' }],
  ['a list instead of an object', 200, [{ id: 'd' }]],
])('throws a request failure for %s', (_, status, data) => {
  expect(() => parseAs(doctorSchema)(createResponse(status, data))).toThrow(
    expect.objectContaining({ status, data, _message: 'BAD_RESPONSE', _isCancel: false, _TARGURL: '/x' }),
  );
});
